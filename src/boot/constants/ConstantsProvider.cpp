/*
 * Collects string constants from records into a map and looks them up by name. A record passes its
 * members to VisitMember one at a time, which copies them, so later changes to the record don't
 * show here.
 */
#include "ConstantsProvider.h"

#include "foundation/text/format.h"

#include <stdexcept>

const std::optional<std::string>& ConstantsProvider::GetConstantValue(std::string_view name) const {
    if (constants_.empty())
        throw std::logic_error(
            "No constant providers registered. Make sure to invoke method "
            "ConstantsProvider.AddConstantRepository to add at least one constants type!");
    const auto found = constants_.find(name);
    if (found == constants_.end())
        throw std::out_of_range(Format("Could not find a constant with name {0}", name));
    // This refers to the entry in the map, so it must not outlive the provider.
    return found->second;
}

std::optional<std::string> ConstantsProvider::FindConstantValue(std::string_view name) const {
    const auto found = constants_.find(name);
    return found == constants_.end() ? std::nullopt : found->second;
}

void ConstantsProvider::VisitMember(std::string_view name, void* member, const MemberType& type,
                                    const MemberNote&) {
    std::optional<std::string> value;
    // Each type has its own memberType variable, so comparing addresses tells which type the
    // untyped pointer may be cast to.
    if (&type == &memberType<std::string>)
        value = *static_cast<std::string*>(member);
    else if (&type == &memberType<std::optional<std::string>>)
        value = *static_cast<std::optional<std::string>*>(member);
    else
        throw std::invalid_argument(Format("The constant {0} must be a string", name));
    // For a name that exists, emplace leaves the first value in place.
    if (!constants_.emplace(name, std::move(value)).second)
        throw std::invalid_argument(Format("There are two constants with the name {0}", name));
}
