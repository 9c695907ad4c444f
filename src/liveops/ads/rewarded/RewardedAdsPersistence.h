// Counts the videos that each place has shown in each level session since the game was started. Can
// also store when a place's cool-down began, but the game doesn't use that: see
// RewardedVideoCoolDowns.
#pragma once
#include "IRewardedAdsEvents.h"

#include <map>

class RewardedAdsPersistence {
public:
    explicit RewardedAdsPersistence(IRewardedAdsEvents& events)
        : presented_(events.AdPresented.Connect([this](const RewardedAdPresentedDTO& ad) {
              AddSessionPresentationImpression(ad.context, ad.currentLevelAttemptSessionId);
          })) {}

    int SessionPresentationCount(const std::string& context, const std::string& sessionId) const {
        const auto found = impressions_.find({context, sessionId});
        return found == impressions_.end() ? 0 : found->second;
    }
    void AddSessionPresentationImpression(const std::string& context,
                                          const std::string& sessionId) {
        ++impressions_[{context, sessionId}];
    }
    static bool IsContextOnCooldown(const std::string& context, int requiredCooldownInSeconds);
    static void StartContextCooldown(const std::string& context);

private:
    std::map<std::pair<std::string, std::string>, int> impressions_;
    const Connection presented_;
};
