#include "MedvaneAdState.h"

#include "engine/input/input.h"
#include "foundation/time/clock.h"

// False while an ad is playing, because the event may be about the next ad.
bool MedvaneAdState::AcceptReadyEvent(const MedvaneEvent& event) {
    return !isPlaying_ && AcceptAdEvent(event);
}

bool MedvaneAdState::AcceptAdEvent(const MedvaneEvent& event) {
    const std::string& id = event.ad.auctionId;
    if (id.empty()) return true;  // the event doesn't say which ad it's about
    if (overAds_.contains(id) || (isPlaying_ && !auctionId_.empty() && id != auctionId_))
        return false;
    auctionId_ = id;
    return true;
}

bool MedvaneAdState::IsLoading() const { return frameClock.unscaledTime < loadingUntil_; }

void MedvaneAdState::SetLoading(bool isLoading) {
    loadingUntil_ = isLoading ? frameClock.unscaledTime + loadTimeout : 0;
}

// If the service never reports that the ad has closed, the player's next press shows that they are
// back in the game.
Routine MedvaneAdState::WaitUntilClosed() const {
    const double latest = frameClock.unscaledTime + showTimeout;
    const auto isBack = [this] {
        return wasOpened_ && !service_.CoversGame() && input.IsAnythingPressed();
    };
    while (isPlaying_ && frameClock.unscaledTime < latest && !isBack()) co_yield NextStep;
}

// ---------------------------------------------------------------- rewarded videos
MedvaneRewardedVideo::MedvaneRewardedVideo(IMedvaneService& service, MedvaneEvents& events,
                                           const ClosedAdIds& overAds,
                                           const MedvaneData& medvaneData)
    : MedvaneAdState(service, events, overAds), medvaneData_(medvaneData) {
    SetLoading(FetchesAutomatically() && !service.IsRewardedVideoAvailable());
}

void MedvaneRewardedVideo::Load() {
    if (FetchesAutomatically() || service_.IsRewardedVideoAvailable()) return;
    SetLoading(true);
    service_.LoadRewardedVideo();
}

void MedvaneRewardedVideo::HandleEvent(const MedvaneEvent& event) {
    using enum MedvaneEventKind;
    switch (event.kind) {
        case RewardedVideoAdUnavailable:
            if (FetchesAutomatically()) SetLoading(true);
            break;
        case RewardedVideoAdLoadFailed:
            if (!FetchesAutomatically()) SetLoading(false);
            break;
        case RewardedVideoAdAvailable:
        case RewardedVideoAdReady:
            if (AcceptReadyEvent(event)) SetLoading(false);
            break;
        case RewardedVideoAdOpened: wasOpened_ |= AcceptAdEvent(event); break;
        case RewardedVideoAdRewarded: AcceptAdEvent(event); break;
        case RewardedVideoAdShowFailed:
        case RewardedVideoAdClosed:
            if (AcceptAdEvent(event)) isPlaying_ = false;
            break;
        default: break;
    }
}

// Does nothing if the service has lost its video in the meantime.
Routine MedvaneRewardedVideo::Show(std::string placementName, AdStarted videoStarted) {
    if (!service_.IsRewardedVideoAvailable()) co_return;
    isPlaying_ = true;
    videoStarted(AuctionId());
    service_.ShowRewardedVideo(placementName);
    co_yield WaitUntilClosed();
}

// ---------------------------------------------------------------- full-screen ads
void MedvaneInterstitial::Load() {
    if (service_.IsInterstitialReady()) return;
    SetLoading(true);
    service_.LoadInterstitial();
}

void MedvaneInterstitial::HandleEvent(const MedvaneEvent& event) {
    using enum MedvaneEventKind;
    switch (event.kind) {
        case InterstitialAdLoadFailed: SetLoading(false); break;
        case InterstitialAdReady:
            if (AcceptReadyEvent(event)) SetLoading(false);
            break;
        case InterstitialAdOpened: wasOpened_ |= AcceptAdEvent(event); break;
        case InterstitialAdShowFailed:
        case InterstitialAdClosed:
            if (AcceptAdEvent(event)) isPlaying_ = false;
            break;
        default: break;
    }
}

Routine MedvaneInterstitial::Show(std::string placementName, AdStarted interstitialStarted) {
    isPlaying_ = true;
    interstitialStarted(AuctionId());
    service_.ShowInterstitial(placementName);
    co_yield WaitUntilClosed();
}
