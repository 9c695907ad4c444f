// Reports to analytics when a rewarded video is offered, begins, and has been watched.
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
    // Call this when a button for a video appears. The other two events then get the same
    // transaction id, until the video has been watched.
    virtual void LogVideoPlacementDisplayed(const RewardedVideoParameters& data) = 0;
};
