// Whoever has rewarded videos and can play them.
#pragma once
#include "AdGroupContext.h"
#include "foundation/fibers/routine.h"

struct VideoImpressionParameters {
    std::string uniqueIdentifier;  // the provider's, of this video
};

struct VideoCompletedParameters {
    bool didComplete = false;      // watched to the end: the reward is due
    std::string forceCloseReason;  // empty when it has closed as it should
    std::string uniqueIdentifier;
};

struct IRewardedVideoProvider {
    using VideoStarted = std::function<void(const VideoImpressionParameters&)>;
    using VideoCompleted = std::function<void(const VideoCompletedParameters&)>;

    virtual ~IRewardedVideoProvider() = default;
    virtual bool IsVideoAvailableForContext(const AdGroupContext& context) const = 0;
    virtual bool IsPreparingVideoForContext(const AdGroupContext& context) const = 0;
    virtual void RequestVideo() = 0;
    virtual int Priority() const = 0;  // higher ones are asked first
    virtual std::string AdProviderDisplayName() const = 0;
    virtual bool AreVideosEnabled() const = 0;
    // Calls each function once at most, and ends when the video has closed or couldn't be shown.
    virtual Routine ShowVideo(AdGroupContext context, VideoStarted videoStarted,
                              VideoCompleted videoCompleted) = 0;
};
