/*
 * Decides which buttons a column shows, and in which order. The configuration lists the ids for
 * each container by priority, and the registry holds the factories that exist at the moment.
 * Choosing walks through the ids, looks up a factory for each that can be shown now, and cuts the
 * result to the container's maximum. An unknown container or id simply yields nothing.
 */
#include "FeatureSideButtonsPriority.h"

#include "foundation/records/members.h"
#include "foundation/text/strings.h"

#include <algorithm>

namespace {
// Ids match regardless of case, so "Shop" in the configuration finds a factory called "shop".
bool IsSameId(std::string_view a, std::string_view b) { return ToLower(a) == ToLower(b); }
}  // namespace

// ---------------------------------------------------------------- configuration
void FeatureSideButtonContainerConfig::Members(MemberList& m) {
    m("Id", Id, "Container Identifier");
    // The lower bound matters when choosing: a negative number would turn into a huge one when
    // cast to size_t, and nothing would be cut off.
    m("Max", MaxVisible,
      AtLeast(0, "The maximum number of buttons that can be displayed by the container"));
    m("Priorities", Priorities, "Priority order of buttons");
}

void FeatureSideButtonsPriorityConfig::Members(MemberList& m) {
    m("Containers", Containers, "Container definitions");
}

const FeatureSideButtonContainerConfig* FeatureSideButtonsPriorityConfig::Find(
    std::string_view containerId) const {
    const auto found = std::ranges::find_if(
        Containers, [&](const auto& one) { return IsSameId(one.Id, containerId); });
    // Points into Containers, so it's only valid as long as that list doesn't change. If an id
    // occurs twice, the first container wins.
    return found == Containers.end() ? nullptr : &*found;
}

const FeatureSideButtonContainerConfig* FeatureSideButtonsPriorityConfig::FindContainerOf(
    std::string_view factoryId) const {
    const auto lists = [&](const FeatureSideButtonContainerConfig& one) {
        return std::ranges::any_of(one.Priorities,
                                   [&](const auto& id) { return IsSameId(id, factoryId); });
    };
    const auto found = std::ranges::find_if(Containers, lists);
    return found == Containers.end() ? nullptr : &*found;
}

// ---------------------------------------------------------------- choosing
void FeatureSideButtonsRegistry::Unregister(IFeatureSideButtonFactory& button) {
    const auto found = std::ranges::find(factories_, &button);
    if (found != factories_.end()) factories_.erase(found);
}

// Skips buttons that can't be shown, so the next ones move up.
std::vector<IFeatureSideButtonFactory*> FeatureSideButtonPriority::GetFactoriesForContainer(
    std::string_view containerId) const {
    std::vector<IFeatureSideButtonFactory*> chosen;
    const FeatureSideButtonContainerConfig* const container = config_->Find(containerId);
    if (!container) return chosen;
    for (const std::string& id : container->Priorities)
        if (IFeatureSideButtonFactory* const factory = FindShown(id)) chosen.push_back(factory);
    // Cut only after the hidden ones were skipped: with priorities a, b, c, d, a maximum of 2 and
    // b hidden, the list a, c, d becomes a, c. Without the check, resize would fill a shorter list
    // with null pointers.
    if (chosen.size() > std::size_t(container->MaxVisible))
        chosen.resize(std::size_t(container->MaxVisible));
    return chosen;
}

IFeatureSideButtonFactory* FeatureSideButtonPriority::FindShown(std::string_view id) const {
    const auto found = std::ranges::find_if(registry_.Factories(), [&](const auto* factory) {
        // Both conditions belong in the search: if two factories share an id and the first can't
        // be shown, the second is still found.
        return IsSameId(factory->Id(), id) && factory->CanBeShown();
    });
    return found == registry_.Factories().end() ? nullptr : *found;
}
