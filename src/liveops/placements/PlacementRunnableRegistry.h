// Finds pop-ups by their ids, and those that the configuration lists for a placement.
#pragma once
#include "IPlacementRunnable.h"
#include "PlacementsConfig.h"
#include "boot/configuration/IConfigGetter.h"

struct IAnalytics;

// Unskippable pop-ups ignore the view limits. The others only run while the limits allow it.
enum class PlacementBehavior { Skippable, Unskippable };

class PlacementRunnableRegistry : public IPlacementRunnableRegistry {
public:
    PlacementRunnableRegistry(const IConfigGetter<PlacementsConfig>& config, IAnalytics& analytics)
        : config_(config), analytics_(analytics) {}

    void Register(IPlacementRunnable& runnable) override;
    IPlacementRunnable* Find(std::string_view id) const override;
    std::vector<std::string> Ids() const;

    // In the order of the configuration. Skips ids that are disabled or not registered.
    std::vector<IPlacementRunnable*> GetRunnables(const std::string& placement,
                                                  PlacementBehavior behavior) const;
    // The category in which the pop-up's views count, at all placements. Once a configuration has
    // set it, it doesn't change any more. Until then, it's Default.
    PlacementCategory GetPlacementCategory(const IPlacementRunnable& runnable);

private:
    struct Entry {
        IPlacementRunnable* runnable;
        std::optional<PlacementCategory> category;
    };
    std::optional<PlacementCategory> FindCategoryInConfig(std::string_view id) const;
    void Report(std::string problem) const;

    const IConfigGetter<PlacementsConfig>& config_;
    IAnalytics& analytics_;
    std::vector<Entry> all_;
};
