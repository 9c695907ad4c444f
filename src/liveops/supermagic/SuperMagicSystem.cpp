#include "SuperMagicSystem.h"

#include "economy/items/InventoryItem.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

static constexpr auto superMagicAnalyticsTag = "SuperMagic";

SuperMagicSystem::SuperMagicSystem(const IConfigGetter<SuperMagicConfig>& config,
                                   const IMainProgressionModel& mainProgression,
                                   ILevelSessionBasicEvents& levels,
                                   IFeatureManager& featureManager, IInventoryService& inventory,
                                   IAnalytics& analytics, IFeatureTimerRegistry& timers,
                                   Commands& commands)
    : magic_(inventory, InventoryItem::SuperMagic, superMagicAnalyticsTag),
      activation(featureManager, handler_, mainProgression, config, magic_),
      superMagic({featureManager, handler_, config, magic_}, levels),
      analytics_(activation, superMagic, analytics) {
    featureManager.RegisterFeatureHandler(handler_);
    timers.RegisterFeatureTimer(time_);
    commands.Add("SuperMagic.Print",
                 "Prints the player's progress with super magic: none, preview, collecting or "
                 "held, then the number of levels won and needed",
                 [this] { Print(); });
}

void SuperMagicSystem::Print() const {
    const char* const state = superMagic.IsSuperMagicAvailable() ? "held"
                              : superMagic.IsFeatureAvailable()  ? "collecting"
                              : activation.CanShowPreview()      ? "preview"
                                                                 : "none";
    PrintLine(Format("super-magic {0} {1} {2}", state, superMagic.AmountOfLevelsBeaten(),
                     superMagic.AmountOfLevelsToBeat()));
}
