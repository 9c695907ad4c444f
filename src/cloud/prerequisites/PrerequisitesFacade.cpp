#include "PrerequisitesFacade.h"

#include "foundation/collections/contains.h"
#include "foundation/records/type_name.h"

#include <algorithm>
#include <set>
#include <stdexcept>

// ---------------------------------------------------------------- kinds
void PrerequisitesFacade::RegisterResolver(IPrerequisiteResolver& resolver, std::type_index kind) {
    if (!resolvers_.emplace(kind, &resolver).second)
        throw std::logic_error("There are two resolvers for one prerequisite type");
}

IPrerequisiteResolver& PrerequisitesFacade::FindResolver(const Prerequisite& prerequisite) const {
    const auto found = resolvers_.find(typeid(prerequisite));
    if (found == resolvers_.end())
        throw std::logic_error("No IResolver has been registered for prerequisite type " +
                               NameOf(typeid(prerequisite)));
    return *found->second;
}

// ---------------------------------------------------------------- progress
Prerequisites PrerequisitesFacade::GetUnresolvedPrerequisites(
    const Prerequisites& prerequisites) const {
    Prerequisites unresolved;
    for (const auto& one : prerequisites)
        if (!IsResolved(*one)) unresolved.push_back(one);
    return unresolved;
}

float PrerequisitesFacade::GetProgressForPrerequisites(const Prerequisites& prerequisites) const {
    float sum = 0;
    for (const auto& one : prerequisites) {
        const auto told = progress_.find(one->GetIdentifier());
        sum += IsResolved(*one) ? 1 : told == progress_.end() ? 0 : told->second;
    }
    return prerequisites.empty() ? 1 : sum / float(prerequisites.size());
}

// ---------------------------------------------------------------- fetching
// However this ends, the same prerequisites can be requested again.
Routine PrerequisitesFacade::ResolvePrerequisites(Prerequisites prerequisites) {
    std::erase_if(prerequisites, [this](const auto& one) {
        return Contains(resolving_, one->GetIdentifier()) || IsResolved(*one);
    });
    if (prerequisites.empty()) co_return;
    for (const auto& one : prerequisites) resolving_.push_back(one->GetIdentifier());
    co_yield OnExit([this, prerequisites] {
        for (const auto& one : prerequisites)
            if (const auto mark = std::ranges::find(resolving_, one->GetIdentifier());
                mark != resolving_.end())
                resolving_.erase(mark);
    });
    for (const auto& one : prerequisites)
        co_yield FindResolver(*one).Resolve(
            one, [this, id = one->GetIdentifier()](float progress) { progress_[id] = progress; },
            {});
}

Routine PrerequisitesFacade::ResolveAllProviders() { return ResolvePrerequisites(Collect()); }

// Everything that the providers need, grouped by kind, without duplicates.
Prerequisites PrerequisitesFacade::Collect() const {
    std::vector<std::pair<std::type_index, Prerequisites>> kinds;
    std::set<std::pair<std::type_index, std::string>> known;
    for (const IPrerequisitesProvider* const provider : providers_)
        for (auto& one : provider->GetAllPrerequisites()) {
            const Prerequisite& prerequisite = *one;
            const std::type_index kind = typeid(prerequisite);
            if (!known.emplace(kind, one->GetIdentifier()).second) continue;
            auto place = std::ranges::find(kinds, kind, &decltype(kinds)::value_type::first);
            if (place == kinds.end()) place = kinds.insert(place, {kind, {}});
            place->second.push_back(std::move(one));
        }
    Prerequisites all;
    for (auto& [kind, ones] : kinds) std::ranges::move(ones, std::back_inserter(all));
    return all;
}
