// The one door through which the game asks for rewarded videos.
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
    std::optional<std::string> context;  // why the player watches, for analytics
};

struct IRewardedVideoRequirement {
    virtual ~IRewardedVideoRequirement() = default;
    virtual bool MeetsRequirement(const AdGroupContext& context) const = 0;
};

struct IRewardedVideoPresenter {
    virtual ~IRewardedVideoPresenter() = default;
    // Twice is an error.
    virtual void RegisterRewardedVideoProvider(IRewardedVideoProvider& provider) = 0;
    virtual bool IsPlacementEnabled(const AdGroupContext& context) const = 0;
    virtual bool IsVideoAvailableForProvider(std::string_view providerName,
                                             const AdGroupContext& context) const = 0;
    virtual bool IsInCooldown(const AdGroupContext& context) const = 0;
    virtual std::string GetTimeLeftString(const AdGroupContext& context) const = 0;
    // Somebody has one, and the place doesn't rest. Whether it is enabled is another question.
    virtual bool CanShowRewardedVideo(const AdGroupContext& context) const = 0;
    virtual bool MeetsRequirements(const AdGroupContext& context) const = 0;
    virtual bool IsRequestingVideoForContext(const AdGroupContext& context) const = 0;
    virtual bool IsPlayingVideo() const = 0;
    virtual void RequestVideo() = 0;
    virtual void RegisterRequirement(const IRewardedVideoRequirement& requirement) = 0;

    // The function is called when the video closes, if its provider tells of that, and in the same
    // frame the video is counted. What is granted by then, or before this routine has ended, can't
    // be lost without the count.
    virtual Routine ShowRewardedVideo(RewardedVideoParameters data,
                                      std::function<void(bool)> videoCompleted) = 0;
    // Waits for a video first. Without one the function isn't called.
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
