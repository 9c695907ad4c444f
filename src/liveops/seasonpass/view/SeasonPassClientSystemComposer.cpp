#include "SeasonPassClientSystemComposer.h"

#include "cloud/themes/AssetSyncEvents.h"
#include "liveops/seasonpass/SeasonPassRules.h"
#include "liveops/seasonpass/SeasonPassSystemComposer.h"

SeasonPassClientSystemComposer::SeasonPassClientSystemComposer(
    SeasonPassSystemComposer& season, SeasonPassRules& rules, SeasonPassAssetLoader& assets,
    const IConfigGetter<SeasonPassClientConfig>& config, const SeasonPassScreenServices& screens,
    const SeasonPassEntryServices& entries)
    : views_{season, rules, assets, screens.viewPresentation},
      cards{screens.rewardFlowFactory, screens.visualRewardFactory, screens.rewardIconFactory,
            season.seasonPassPurchaser},
      showPurchases_({views_, screens.lives, screens.products}),
      reminder_(flows_, config),
      sideButton_({flows_, end_, screens.flowStack, entries.sideButtonAnimators}),
      visuals_(assets),
      // The season's theme may have arrived.
      assetsSynced_(entries.assetSyncEvents.AssetsSynced.Connect(
          [&entries] { entries.sideButtonsRefresher.RefreshActiveContainers(); })) {
    season.initializerRegistry.RegisterInitializer(showPurchases_);
    season.initializerRegistry.RegisterInitializer(rules.levelPoints);
    entries.deepLinks.Add(deepLink_);
    entries.sideButtons.Register(sideButton_);
    for (IPlacementRunnable* const popUp :
         std::initializer_list<IPlacementRunnable*>{&intro_, &deepLink_, &end_, &reminder_})
        entries.placements.Register(*popUp);
    entries.visuals.Register(visuals_);
    entries.amountTexts.Register(amountText_);
}
