// Builds all modules of the program, and reports what became of them.
#pragma once
#include "boot/di/DIContainer.h"

#include <map>
#include <span>

struct CompositionReport {
    struct Built {
        std::string name;
        double milliseconds;  // in its constructor
    };
    std::vector<Built> built;  // in this order

    std::vector<std::string> missing;     // in the building order, but not registered
    std::vector<std::string> neverBuilt;  // registered, but nobody has needed them

    std::string Text() const;
};

using BuildingOrder = std::span<const std::string_view>;  // names of modules

// Builds the registered modules in one batch: first those in the building order, each after
// everything that it needs, then by name those that offer nothing, because nobody would ask for
// them. Throws all errors together, as a ResolveException.
CompositionReport Compose(DIContainer& container, BuildingOrder order);

// Reports the current state. Some modules are only built later, when they're needed.
CompositionReport ReportOn(DIContainer& container, BuildingOrder order);

// Times by name as JSON. The names are shortened, so that all of them fit into one parameter of an
// event: {"Lvs":12}
std::string ShortConstructionTimes(const std::map<std::string, int>& times);
