// Shows rewarded videos from all providers.
#pragma once
#include "AdGroupContext.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <optional>
#include <vector>

class MemberList;
struct IRewardedVideoProvider;

struct RewardedVideoReward {
    std::string itemType;
    int amount = 0;
    void Members(MemberList& m);
};

struct RewardedVideoParameters {
    RewardedVideoParameters(AdGroupContext adGroupContext,
                            const std::vector<RewardedVideoReward>& rewards,
                            std::optional<std::string> context = {});

    AdGroupContext adGroupContext;
    std::string rewards;                 // a JSON list
    std::optional<std::string> context;  // the player's reason for watching; only for analytics
};

struct IRewardedVideoRequirement {
    virtual ~IRewardedVideoRequirement() = default;
    virtual bool MeetsRequirement(const AdGroupContext& context) const = 0;
};

struct IRewardedVideoPresenter {
    virtual ~IRewardedVideoPresenter() = default;
    // Throws if the provider is already registered.
    virtual void RegisterRewardedVideoProvider(IRewardedVideoProvider& provider) = 0;
    virtual bool IsPlacementEnabled(const AdGroupContext& context) const = 0;
    virtual bool IsVideoAvailableForProvider(std::string_view providerName,
                                             const AdGroupContext& context) const = 0;
    virtual bool IsInCooldown(const AdGroupContext& context) const = 0;
    virtual std::string GetTimeLeftString(const AdGroupContext& context) const = 0;
    // True if a provider has a video, all requirements are met, and the place isn't cooling down.
    // Doesn't check IsPlacementEnabled.
    virtual bool CanShowRewardedVideo(const AdGroupContext& context) const = 0;
    virtual bool MeetsRequirements(const AdGroupContext& context) const = 0;
    virtual bool IsRequestingVideoForContext(const AdGroupContext& context) const = 0;
    virtual bool IsPlayingVideo() const = 0;
    virtual void RequestVideo() = 0;
    virtual void RegisterRequirement(const IRewardedVideoRequirement& requirement) = 0;

    // Calls videoCompleted after the video has closed. If the provider never reports that,
    // videoCompleted isn't called. If there is no video, it's called with false at once. A watched
    // video is counted in the frame of the call. To save the reward together with the count, grant
    // it in videoCompleted, or as soon as this routine ends.
    virtual Routine ShowRewardedVideo(RewardedVideoParameters data,
                                      std::function<void(bool)> videoCompleted) = 0;
    // Waits until CanShowRewardedVideo is true. If that takes too long, videoCompleted isn't
    // called.
    virtual Routine FetchAndShowRewardedVideo(RewardedVideoParameters data,
                                              std::function<void(bool)> videoCompleted,
                                              int timeoutSeconds) = 0;
};

struct RewardedVideoEventData {
    std::string providerName;
};

struct IRewardedVideoEvents {
    virtual ~IRewardedVideoEvents() = default;
    Event<const RewardedVideoEventData&> OnRewardedVideoCompleted, OnRewardedVideoImpression,
        OnRewardedVideoFailed;
};
