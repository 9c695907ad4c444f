// What this game adds to seasons: points for winning levels, more lives, a vault, and the payout at
// the end.
#pragma once
#include "SeasonPassEnding.h"
#include "SeasonPassLevels.h"
#include "SeasonPassVault.h"

class Commands;
class SeasonPassSystemComposer;
struct IMaxLivesRegistry;

struct SeasonPassLivesServices {
    IMaxLivesRegistry& maxLives;
    const IConfigGetter<LivesConfig>& config;
    ILivesFiller& filler;
};

struct SeasonPassRewardViewServices {
    IVisualRewardFactory& visualRewardFactory;
    IRewardFlowFactory& rewardFlowFactory;
};

class SeasonPassRules {
public:
    SeasonPassRules(SeasonPassSystemComposer& season,
                    const IConfigGetter<SeasonPassClientConfig>& config,
                    const SeasonPassLivesServices& lives, IGameItemsDistributor& distributor,
                    ILevelSessionEvents& levelSessionEvents,
                    ILevelRewardsModifiersAffectedItemsProviderRegistryWriter& affectedItems,
                    const SeasonPassRewardViewServices& rewardViews, IFeatureEvents& features);

    SeasonPassVault vault;

private:
    SeasonPassMaxLivesProvider maxLives_;

public:
    SeasonPassProgressResolver progressResolver;
    SeasonPassFeatureLevelPointsGiver levelPoints;
    SeasonPassUnclaimedRewardFlow unclaimedRewardFlow;

private:
    const SeasonPassLevelRewardsAffectedItemsProvider affectedItems_;
};
