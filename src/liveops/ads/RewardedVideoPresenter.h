// Plays videos from the first provider that has one. Also handles the music, analytics and
// cool-downs.
#pragma once
#include "IRewardedVideoPresenter.h"

#include <memory>

struct IMusicControlProvider;
struct IRewardedVideoAnalytics;
struct IRewardedVideoCoolDowns;
struct VideoCompletedParameters;
struct VideoImpressionParameters;

class RewardedVideoPresenter : public IRewardedVideoPresenter, public IRewardedVideoEvents {
public:
    RewardedVideoPresenter(IMusicControlProvider& musicController,
                           IRewardedVideoCoolDowns& rewardedVideoCoolDowns,
                           IRewardedVideoAnalytics& rewardedVideoAnalytics)
        : musicController_(musicController),
          rewardedVideoCoolDowns_(rewardedVideoCoolDowns),
          rewardedVideoAnalytics_(rewardedVideoAnalytics) {}

    void RegisterRewardedVideoProvider(IRewardedVideoProvider& provider) override;
    bool IsPlacementEnabled(const AdGroupContext& context) const override;
    bool IsVideoAvailableForProvider(std::string_view providerName,
                                     const AdGroupContext& context) const override;
    bool IsInCooldown(const AdGroupContext& context) const override;
    std::string GetTimeLeftString(const AdGroupContext& context) const override;
    bool CanShowRewardedVideo(const AdGroupContext& context) const override;
    bool MeetsRequirements(const AdGroupContext& context) const override;
    bool IsRequestingVideoForContext(const AdGroupContext& context) const override;
    bool IsPlayingVideo() const override { return isPlayingVideo_; }
    void RequestVideo() override;
    void RegisterRequirement(const IRewardedVideoRequirement& requirement) override {
        requirements_.push_back(&requirement);
    }
    Routine ShowRewardedVideo(RewardedVideoParameters data,
                              std::function<void(bool)> videoCompleted) override;
    Routine FetchAndShowRewardedVideo(RewardedVideoParameters data,
                                      std::function<void(bool)> videoCompleted,
                                      int timeoutSeconds) override;

private:
    struct Show;

    IRewardedVideoProvider* FindProviderWithVideo(const AdGroupContext& context) const;
    Routine Play(std::shared_ptr<Show> show);
    void HandleRewardedVideoStarted(const Show& show, const VideoImpressionParameters& parameters);
    void HandleRewardedVideoCompleted(const Show& show, const VideoCompletedParameters& parameters);

    IMusicControlProvider& musicController_;
    IRewardedVideoCoolDowns& rewardedVideoCoolDowns_;
    IRewardedVideoAnalytics& rewardedVideoAnalytics_;
    std::vector<IRewardedVideoProvider*> providers_;  // highest priority first
    std::vector<const IRewardedVideoRequirement*> requirements_;
    bool isPlayingVideo_ = false;
};
