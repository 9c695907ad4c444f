/*
 * Keeps no list: at each call the connected handlers add their parameters to an empty vector, so
 * one whose connection is gone no longer appears.
 */
#include "StatefulParameters.h"

#include <algorithm>
#include <stdexcept>

Connection StatefulParameters::Register(const IStatefulParameter& parameter) {
    const std::string name = parameter.GetName();
    if (std::ranges::count(All(), name, &IStatefulParameter::GetName))
        throw std::logic_error("Stateful parameter with name " + name + " is already registered.");
    // Holds a reference, so the parameter must outlive its connection.
    return collect_.Connect([&parameter](auto& all) { all.push_back(&parameter); });
}

std::vector<const IStatefulParameter*> StatefulParameters::All() const {
    std::vector<const IStatefulParameter*> all;
    collect_.Raise(all);
    return all;
}
