// A source of rewarded videos, which it also plays.
#pragma once
#include "AdGroupContext.h"
#include "foundation/fibers/routine.h"

struct VideoImpressionParameters {
    std::string uniqueIdentifier;  // given to this video by the provider
};

struct VideoCompletedParameters {
    bool didComplete = false;      // true if the reward is due
    std::string forceCloseReason;  // empty if it closed normally
    std::string uniqueIdentifier;
};

struct IRewardedVideoProvider {
    using VideoStarted = std::function<void(const VideoImpressionParameters&)>;
    using VideoCompleted = std::function<void(const VideoCompletedParameters&)>;

    virtual ~IRewardedVideoProvider() = default;
    virtual bool IsVideoAvailableForContext(const AdGroupContext& context) const = 0;
    virtual bool IsPreparingVideoForContext(const AdGroupContext& context) const = 0;
    virtual void RequestVideo() = 0;
    virtual int Priority() const = 0;  // the highest is asked first
    virtual std::string AdProviderDisplayName() const = 0;
    virtual bool AreVideosEnabled() const = 0;
    // Calls each function at most once. Ends when the video has closed or can't be shown.
    virtual Routine ShowVideo(AdGroupContext context, VideoStarted videoStarted,
                              VideoCompleted videoCompleted) = 0;
};
