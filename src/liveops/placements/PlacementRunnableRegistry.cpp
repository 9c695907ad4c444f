#include "PlacementRunnableRegistry.h"

#include "Placements.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

void PlacementRunnableRegistry::Report(std::string problem) const {
    analytics_.LogEvent(
        ClientErrorEvent("PlacementsError", CallStack(), nullptr, {std::move(problem)}));
}

// If a pop-up is missing from the configuration, that's only reported: the game must still start.
void PlacementRunnableRegistry::Register(IPlacementRunnable& runnable) {
    const std::string id = runnable.ID();
    if (Find(id))
        throw std::logic_error(
            Format("An IPlacementRunnable with ID {0} is already registered", id));
    all_.push_back({&runnable, FindCategoryInConfig(id)});
    if (!all_.back().category)
        Report(
            Format("An IPlacementRunnable with ID {0} is not found in the config. There must be "
                   "an entry in the dashboard",
                   id));
}

IPlacementRunnable* PlacementRunnableRegistry::Find(std::string_view id) const {
    const auto found =
        std::ranges::find(all_, id, [](const Entry& one) { return one.runnable->ID(); });
    return found == all_.end() ? nullptr : found->runnable;
}

std::vector<std::string> PlacementRunnableRegistry::Ids() const {
    std::vector<std::string> ids;
    for (const Entry& one : all_) ids.push_back(one.runnable->ID());
    return ids;
}

std::vector<IPlacementRunnable*> PlacementRunnableRegistry::GetRunnables(
    const std::string& placement, PlacementBehavior behavior) const {
    const auto config = config_.Get();
    const PlacementConfigData* const data = config->Find(placement);
    std::vector<IPlacementRunnable*> runnables;
    if (!data) {
        Report("Could not locate config for placement " + placement);
        return runnables;
    }
    for (const auto& line : behavior == PlacementBehavior::Unskippable ? data->unskippableRunnables
                                                                       : data->skippableRunnables)
        if (IPlacementRunnable* const runnable = line.enabled ? Find(line.id) : nullptr)
            runnables.push_back(runnable);
    return runnables;
}

// ---------------------------------------------------------------- categories
PlacementCategory PlacementRunnableRegistry::GetPlacementCategory(
    const IPlacementRunnable& runnable) {
    auto& category = std::ranges::find(all_, &runnable, &Entry::runnable)->category;
    if (!category) category = FindCategoryInConfig(runnable.ID());
    return category.value_or(PlacementCategory::Default);
}

std::optional<PlacementCategory> PlacementRunnableRegistry::FindCategoryInConfig(
    std::string_view id) const {
    const auto config = config_.Get();
    for (const PlacementIdentifier* const placement : Placements::All)
        if (const PlacementConfigData* const data = config->Find(placement->ID))
            for (const auto* const lines : {&data->unskippableRunnables, &data->skippableRunnables})
                for (const auto& line : *lines)
                    if (line.id == id) return line.category;
    return {};
}
