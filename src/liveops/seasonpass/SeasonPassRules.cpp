#include "SeasonPassRules.h"

#include "SeasonPassSystemComposer.h"

SeasonPassRules::SeasonPassRules(
    SeasonPassSystemComposer& season, const IConfigGetter<SeasonPassClientConfig>& config,
    const SeasonPassLivesServices& lives, IGameItemsDistributor& distributor,
    ILevelSessionEvents& levelSessionEvents,
    ILevelRewardsModifiersAffectedItemsProviderRegistryWriter& affectedItems,
    const SeasonPassRewardViewServices& rewardViews, IFeatureEvents& features)
    : vault(season.pointsStorage, config, season.setupRetriever, season.seasonPassPurchaser),
      maxLives_(season.activeFeatureQuerier, season.seasonPassPurchaser, season.featureEvents,
                lives.config, lives.filler),
      progressResolver(season.stageResolver, season.pointsStorage, vault),
      levelPoints({distributor, levelSessionEvents, season.activeFeatureQuerier, config,
                   season.introShownStorage}),
      unclaimedRewardFlow({season.unclaimedRewards, season.seasonPassFeatureActivation, features,
                           distributor, rewardViews.visualRewardFactory,
                           rewardViews.rewardFlowFactory}),
      affectedItems_(season.activeFeatureQuerier) {
    lives.maxLives.RegisterMaxLivesProvider(maxLives_);
    season.seasonPassExtraRewardsRegistry.RegisterExtraRewards(vault);
    affectedItems.Register(affectedItems_);
}
