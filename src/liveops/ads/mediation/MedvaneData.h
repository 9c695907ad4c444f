// The settings of the outside service.
#pragma once
#include "foundation/records/members.h"
#include "liveops/ads/AdGroupContext.h"

#include <map>
#include <string>

NAMED_ENUM(RewardedVideoLoadMode,
           Auto,    // the service loads videos by itself
           Manual)  // the game requests each video

struct MedvaneData {
    std::string appKey, userId;
    RewardedVideoLoadMode rewardedVideoLoadMode = RewardedVideoLoadMode::Auto;
    std::string interstitialPlacementName = "Default";
    int interstitialAdPriority = 0, rewardedVideoAdPriority = 0;
    std::map<std::string, std::string> placementNamesByAdGroupContext;
    std::map<std::string, std::string> segmentCustomParameters;

    // Returns the service's name for a place.
    std::string GetRewardedVideoPlacementFor(const AdGroupContext& context) const {
        const auto& names = placementNamesByAdGroupContext;
        auto found = names.find(context);
        if (found == names.end()) found = names.find(AdGroupContext::DEFAULT);
        return found == names.end() ? "Default" : found->second;
    }
};
