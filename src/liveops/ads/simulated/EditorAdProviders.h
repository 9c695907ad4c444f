// The game's own ads, which need no network. The command "Ads.Videos" turns the videos off.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "liveops/ads/IInterstitialPresenter.h"
#include "liveops/ads/IRewardedVideoProvider.h"

#include <optional>

class Commands;
struct IRewardedVideoPresenter;
struct IViewPresentation;

// In game time. The clips in content/RewardedAds/Films must not be longer, because players can take
// the reward after this time.
inline constexpr float townFilmSeconds = 3;

// Plays the film with this number, or the next one, until the player closes it. The film only
// counts as watched if the player closes it after its end.
Routine PlayTownFilm(IViewPresentation& viewPresentation, std::optional<int> film,
                     EnumeratorResult<bool> wasWatched);

// Has a higher priority than MedvaneRewardedVideoProvider, so videos from outside only appear while
// this provider is off.
class EditorRewardedVideoProvider : public IRewardedVideoProvider {
public:
    explicit EditorRewardedVideoProvider(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}

    bool IsVideoAvailableForContext(const AdGroupContext&) const override { return true; }
    bool IsPreparingVideoForContext(const AdGroupContext&) const override { return true; }
    void RequestVideo() override {}
    int Priority() const override { return 2; }
    std::string AdProviderDisplayName() const override { return "EditorRewardedVideo"; }
    bool AreVideosEnabled() const override { return areVideosEnabled; }
    // If the player closes the film early, there is no reward, and videoCompleted isn't called.
    Routine ShowVideo(AdGroupContext context, VideoStarted videoStarted,
                      VideoCompleted videoCompleted) override;

    bool areVideosEnabled = true;

private:
    IViewPresentation& viewPresentation_;
};

class EditorInterstitialProvider : public IInterstitialProvider {
public:
    explicit EditorInterstitialProvider(IViewPresentation& viewPresentation)
        : viewPresentation_(viewPresentation) {}

    bool IsInterstitialAvailable() const override { return isInterstitialAvailable; }
    bool IsRequestingInterstitial() const override { return false; }
    void RequestInterstitial() override {}
    int Priority() const override { return 2; }
    std::string AdProviderDisplayName() const override { return "EditorInterstitial"; }
    bool AreInterstitialsEnabled() const override { return true; }
    Routine ShowInterstitial(InterstitialStarted interstitialStarted,
                             InterstitialCompleted interstitialCompleted) override;

    bool isInterstitialAvailable = true;

private:
    IViewPresentation& viewPresentation_;
};

class SimulatedAds {
public:
    SimulatedAds(IRewardedVideoPresenter& videos, IInterstitialPresenter& interstitials,
                 IViewPresentation& viewPresentation, Commands& commands);

private:
    EditorRewardedVideoProvider videos_;
    EditorInterstitialProvider interstitials_;
};
