// Knows all pop-ups by their ids, and which of them the configuration wants at a placement.
#pragma once
#include "IPlacementRunnable.h"
#include "PlacementsConfig.h"
#include "boot/configuration/IConfigGetter.h"

struct IAnalytics;

// Those that always run, or those that the view limits may hold back.
enum class PlacementBehavior { Skippable, Unskippable };

class PlacementRunnableRegistry : public IPlacementRunnableRegistry {
public:
    PlacementRunnableRegistry(const IConfigGetter<PlacementsConfig>& config, IAnalytics& analytics)
        : config_(config), analytics_(analytics) {}

    void Register(IPlacementRunnable& runnable) override;
    IPlacementRunnable* Find(std::string_view id) const override;
    std::vector<std::string> Ids() const;

    // In the order of the configuration. Ids that nobody has registered are passed over.
    std::vector<IPlacementRunnable*> GetRunnables(const std::string& placement,
                                                  PlacementBehavior behavior) const;
    // What its views count as, at every placement. Once found it stays, whatever configurations
    // come; without any it is Default.
    PlacementCategory GetPlacementCategory(const IPlacementRunnable& runnable);

private:
    struct Registered {
        IPlacementRunnable* runnable;
        std::optional<PlacementCategory> category;
    };
    std::optional<PlacementCategory> FindCategoryInConfig(std::string_view id) const;
    void Report(std::string problem) const;

    const IConfigGetter<PlacementsConfig>& config_;
    IAnalytics& analytics_;
    std::vector<Registered> all_;
};
