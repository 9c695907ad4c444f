/*
 * Loads and shows one rewarded video and one interstitial at a time. A request creates the ad
 * object if there's none and loads it, a show plays it to its end, and EndShow then discards it
 * and remembers its auction id, so that later ads can ignore its late events. After a show there's
 * no ad until the next request. Both providers follow the same steps, but differ in when they show
 * the consent form.
 */
#include "MedvaneProviders.h"

#include "PersonalizedAdsFormController.h"
#include "foundation/time/clock.h"
#include "liveops/ads/IMusicControlProvider.h"

// The end itself counts as over: if seconds were 5, a throttle begun at 100 would be over from 105
// on.
bool LoadThrottle::IsOver() const { return frameClock.unscaledTime >= end_; }
void LoadThrottle::Begin() { end_ = frameClock.unscaledTime + seconds; }

// Shows the consent form if the player must be asked and hasn't answered yet.
static Routine ShowConsentFormIfNeeded(IPersonalizedAdsFormController& form) {
    if (!form.HasShownFormBefore() && form.ShouldShowForm()) co_yield form.ShowForm();
}

// ---------------------------------------------------------------- rewarded videos
MedvaneRewardedVideoProvider::MedvaneRewardedVideoProvider(const MedvaneParts& parts)
    : parts_(parts) {
    // Even if the service loads by itself, the video object must exist, because it receives the
    // events and IsVideoAvailable requires it.
    if (parts.medvaneData.rewardedVideoLoadMode == RewardedVideoLoadMode::Auto) RequestVideo();
}

bool MedvaneRewardedVideoProvider::IsVideoAvailable() const {
    // Both conditions matter: the service may already have the next video while video_ is still
    // null after a show.
    return video_ && parts_.service.IsRewardedVideoAvailable();
}

bool MedvaneRewardedVideoProvider::IsVideoAvailableForContext(const AdGroupContext& context) const {
    return !parts_.service.IsRewardedVideoPlacementCapped(
               parts_.medvaneData.GetRewardedVideoPlacementFor(context)) &&
           IsVideoAvailable();
}

// If the last video couldn't be loaded, tries again.
void MedvaneRewardedVideoProvider::RequestVideo() {
    // The throttle only spaces out attempts with the same object. After a show video_ is null, so
    // the next request goes ahead at once.
    if (video_ && (video_->IsLoading() || video_->IsPlaying() || !throttle_.IsOver())) return;
    if (!video_)
        video_ = std::make_unique<MedvaneRewardedVideo>(parts_.service, parts_.events, overVideos_,
                                                        parts_.medvaneData);
    throttle_.Begin();
    video_->Load();
}

void MedvaneRewardedVideoProvider::RequestVideoNow() {
    // Lifts only the throttle. While a video is loading or playing, RequestVideo still does
    // nothing.
    throttle_.Reset();
    RequestVideo();
}

void MedvaneRewardedVideoProvider::EndShow() {
    // Must come before the reset, which destroys the id along with the video. The set is shared
    // with each later video.
    if (video_ && !video_->AuctionId().empty()) overVideos_.insert(video_->AuctionId());
    video_.reset();
    parts_.musicControlProvider.ResumeMusic();
}

// videoCompleted counts the video, and the caller grants the reward as soon as this routine ends.
// Both must happen in the same frame, so the consent form is shown before that.
Routine MedvaneRewardedVideoProvider::ShowVideo(AdGroupContext context, VideoStarted videoStarted,
                                                VideoCompleted videoCompleted) {
    // Without a video, neither callback is called.
    if (!video_) co_return;
    // Registered before the music pauses, so that a show stopped halfway still resumes it and
    // discards the video.
    co_yield OnTerminate([this] { EndShow(); });
    parts_.musicControlProvider.PauseMusic();
    co_yield video_->Show(
        parts_.medvaneData.GetRewardedVideoPlacementFor(context),
        [&videoStarted](const std::string& auctionId) { videoStarted({auctionId}); });
    // Must be read before EndShow destroys the video.
    const VideoCompletedParameters outcome{video_->WasSeen(), "", video_->AuctionId()};
    // Ends the show before the form opens, so the music is back and a new video can be requested
    // meanwhile.
    EndShow();
    co_yield OnTerminate([] {});  // don't call EndShow again: there may be a new video by now
    co_yield ShowConsentFormIfNeeded(parts_.personalizedAdsFormController);
    videoCompleted(outcome);
}

// ---------------------------------------------------------------- full-screen ads
bool MedvaneInterstitialProvider::IsInterstitialAvailable() const {
    return interstitial_ && parts_.service.IsInterstitialReady();
}

void MedvaneInterstitialProvider::RequestInterstitial() {
    // The same rules as in RequestVideo, but no interstitial is requested on construction,
    // whatever the load mode.
    if (interstitial_ &&
        (interstitial_->IsLoading() || interstitial_->IsPlaying() || !throttle_.IsOver()))
        return;
    if (!interstitial_)
        interstitial_ = std::make_unique<MedvaneInterstitial>(parts_.service, parts_.events,
                                                              overInterstitials_);
    throttle_.Begin();
    interstitial_->Load();
}

void MedvaneInterstitialProvider::EndShow() {
    if (interstitial_ && !interstitial_->AuctionId().empty())
        overInterstitials_.insert(interstitial_->AuctionId());
    interstitial_.reset();
    parts_.musicControlProvider.ResumeMusic();
}

Routine MedvaneInterstitialProvider::ShowInterstitial(InterstitialStarted interstitialStarted,
                                                      InterstitialCompleted interstitialCompleted) {
    if (!interstitial_) co_return;
    co_yield OnTerminate([this] { EndShow(); });
    parts_.musicControlProvider.PauseMusic();
    co_yield interstitial_->Show(
        parts_.medvaneData.interstitialPlacementName,
        [&interstitialStarted](const std::string& auctionId) { interstitialStarted({auctionId}); });
    // Makes a copy, because AuctionId returns a reference into the object that EndShow destroys.
    const std::string auctionId = interstitial_->AuctionId();
    EndShow();
    // Replaces the handler, as in ShowVideo, so that stopping during the form can't discard a
    // newer interstitial.
    co_yield OnTerminate([] {});
    // No reward depends on this routine's end, so completion is reported before the form and
    // doesn't wait for the player's answer.
    interstitialCompleted({false, auctionId});
    co_yield ShowConsentFormIfNeeded(parts_.personalizedAdsFormController);
}
