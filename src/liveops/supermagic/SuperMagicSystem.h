// Creates the rules of super magic and connects them. Analytics is notified before any view.
#pragma once
#include "SingleInventoryItem.h"
#include "SuperMagic.h"
#include "SuperMagicAnalytics.h"

class Commands;
struct IFeatureTimerRegistry;

class SuperMagicSystem {
public:
    SuperMagicSystem(const IConfigGetter<SuperMagicConfig>& config,
                     const IMainProgressionModel& mainProgression, ILevelSessionBasicEvents& levels,
                     IFeatureManager& featureManager, IInventoryService& inventory,
                     IAnalytics& analytics, IFeatureTimerRegistry& timers, Commands& commands);

private:
    void Print() const;

    SuperMagicFeatureHandler handler_;
    SingleInventoryItem magic_;

public:
    SuperMagicActivation activation;
    SuperMagic superMagic;

private:
    SuperMagicTime time_{activation, magic_};
    const SuperMagicAnalytics analytics_;
};
