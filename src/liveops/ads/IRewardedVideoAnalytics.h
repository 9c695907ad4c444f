// Tells analytics of a rewarded video: that it was offered, has begun, was watched.
#pragma once
#include <string>

struct RewardedVideoParameters;

struct IRewardedVideoAnalytics {
    virtual ~IRewardedVideoAnalytics() = default;
    virtual void LogVideoImpression(const RewardedVideoParameters& data,
                                    const std::string& adProvider,
                                    const std::string& uniqueIdentifier) = 0;
    virtual void LogVideoCompleted(const RewardedVideoParameters& data,
                                   const std::string& adProvider,
                                   const std::string& uniqueIdentifier,
                                   const std::string& forceCloseReason) = 0;
    // For whoever shows a button. The other two belong to it until the video was watched.
    virtual void LogVideoPlacementDisplayed(const RewardedVideoParameters& data) = 0;
};
