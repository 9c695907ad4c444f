// Provides the outside service's ads to the game.
#pragma once
#include "MedvaneAdState.h"
#include "liveops/ads/IInterstitialPresenter.h"
#include "liveops/ads/IRewardedVideoProvider.h"

struct IMusicControlProvider;
struct IPersonalizedAdsFormController;

// The objects that both providers use. They must outlive the providers.
struct MedvaneParts {
    // These are references, so copying the struct copies none of the objects: every copy still
    // refers to the same ones. It can be copied but not assigned.
    IMedvaneService& service;
    MedvaneEvents& events;
    const MedvaneData& medvaneData;
    const IAdAvailabilityProvider& adAvailabilityProvider;
    IMusicControlProvider& musicControlProvider;
    IPersonalizedAdsFormController& personalizedAdsFormController;
};

// Limits how often a failed request for an ad is repeated: at most every 30 seconds.
class LoadThrottle {
public:
    static constexpr double seconds = 30;
    bool IsOver() const;
    void Begin();
    // Puts end_ back to its starting value, so the throttle is again as it was before the first
    // Begin.
    void Reset() { end_ = 0; }

private:
    double end_ = 0;
};

class MedvaneRewardedVideoProvider : public IRewardedVideoProvider {
public:
    explicit MedvaneRewardedVideoProvider(const MedvaneParts& parts);

    bool IsVideoAvailableForContext(const AdGroupContext& context) const override;
    bool IsVideoAvailable() const;
    bool IsPreparingVideoForContext(const AdGroupContext&) const override {
        // The provider holds at most one video, so the answer is the same for each context.
        return IsPreparingVideo();
    }
    bool IsPreparingVideo() const { return video_ && video_->IsLoading(); }
    void RequestVideo() override;
    void RequestVideoNow();  // even if the last request has only just failed
    // Read from the shared data at each call rather than stored, so a change to that data takes
    // effect at once.
    int Priority() const override { return parts_.medvaneData.rewardedVideoAdPriority; }
    std::string AdProviderDisplayName() const override { return "Medvane"; }
    bool AreVideosEnabled() const override {
        return parts_.adAvailabilityProvider.AreRewardedVideosEnabled();
    }
    Routine ShowVideo(AdGroupContext context, VideoStarted videoStarted,
                      VideoCompleted videoCompleted) override;

private:
    void EndShow();

    // A copy of the references, so the struct given to the constructor may be a temporary.
    const MedvaneParts parts_;
    // Declared before video_, so it still exists while video_ is being destroyed: members are
    // destroyed in reverse order.
    MedvaneAdState::ClosedAdIds overVideos_;
    std::unique_ptr<MedvaneRewardedVideo> video_;  // from a request until the video has closed
    LoadThrottle throttle_;
};

class MedvaneInterstitialProvider : public IInterstitialProvider {
public:
    explicit MedvaneInterstitialProvider(const MedvaneParts& parts) : parts_(parts) {}

    bool IsInterstitialAvailable() const override;
    bool IsRequestingInterstitial() const override {
        // False both without a request and after loading has ended, so it doesn't mean that an ad
        // is ready; IsInterstitialAvailable answers that.
        return interstitial_ && interstitial_->IsLoading();
    }
    void RequestInterstitial() override;
    int Priority() const override { return parts_.medvaneData.interstitialAdPriority; }
    std::string AdProviderDisplayName() const override { return "Medvane"; }
    bool AreInterstitialsEnabled() const override {
        return parts_.adAvailabilityProvider.AreInterstitialsEnabled();
    }
    Routine ShowInterstitial(InterstitialStarted interstitialStarted,
                             InterstitialCompleted interstitialCompleted) override;

private:
    void EndShow();

    const MedvaneParts parts_;
    MedvaneAdState::ClosedAdIds overInterstitials_;
    // Comes after parts_ and overInterstitials_, so that it's destroyed before them.
    std::unique_ptr<MedvaneInterstitial> interstitial_;
    LoadThrottle throttle_;
};
