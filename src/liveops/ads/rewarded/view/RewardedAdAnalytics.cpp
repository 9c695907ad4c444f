#include "RewardedAdAnalytics.h"

#include "liveops/ads/IRewardedVideoAnalytics.h"
#include "liveops/ads/IRewardedVideoPresenter.h"
#include "liveops/ads/rewarded/IRewardedAdsSequence.h"

void RewardedAdAnalytics::PlacementDisplayedEvent(const std::string& context,
                                                  const AdRewards* rewards) {
    if (!rewards) return;
    std::vector<RewardedVideoReward> told;
    for (const GameItemAmount& reward : rewards->Rewards())
        told.push_back({reward.id.ToString(), reward.amount});
    analytics_.LogVideoPlacementDisplayed({context, told});
}
