/*
 * Stands between the game's places, which are named by strings, and the presenter of rewarded
 * videos. Each name is converted to an AdGroupContext first. While cheating is enabled the
 * presenter is bypassed: nothing is requested, every place can show an ad, and ShowAd plays a fake
 * one. The other classes choose the reward for the aftermath and keep the current session id and
 * the attempts at the level.
 */
#include "AdPresenter.h"

#include "ClientAdContextStrings.h"
#include "foundation/collections/contains.h"
#include "level/metrics/ILevelAttemptsTracker.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "liveops/ads/AdsLog.h"
#include "liveops/ads/IRewardedVideoPresenter.h"

AdGroupContext ClientAdGroupContextConverter::Convert(const std::string& context) {
    static const auto known = GetNonEmptyConstStringValues<ClientAdContextStrings>();
    // An unknown or misspelt name becomes DEFAULT instead of failing, so a new place must be added
    // to ClientAdContextStrings to be told apart.
    return Contains(known, context) ? AdGroupContext(context) : AdGroupContext::DEFAULT;
}

using ClientAdGroupContextConverter::Convert;

// ---------------------------------------------------------------- videos
void AdPresenter::PrepareAds() {
    if (!cheating_.IsCheatingEnabled()) rewardedVideoPresenter_.RequestVideo();
}

bool AdPresenter::IsPreparingAdsForContext(const std::string& context) const {
    return !cheating_.IsCheatingEnabled() &&
           rewardedVideoPresenter_.IsRequestingVideoForContext(Convert(context));
}

bool AdPresenter::CanShowAd(const std::string& context) const {
    if (cheating_.IsCheatingEnabled()) return true;
    const AdGroupContext place = Convert(context);
    if (!rewardedVideoPresenter_.IsPlacementEnabled(place)) {
        Log::Debug(adsLog, "{0} ad placement is not enabled!", place.value);
        return false;
    }
    const bool canShow = rewardedVideoPresenter_.CanShowRewardedVideo(place);
    if (!canShow) Log::Debug(adsLog, "Can not show rewarded video right now.");
    return canShow;
}

// If the provider never reports that the video has closed, it counts as not watched.
Routine AdPresenter::ShowAd(std::string context, EnumeratorResult<ShowAdResult> result) {
    // Cleared first, so that a result already used for an earlier ad can't carry its completed
    // flag into this one.
    result.value = {};
    if (cheating_.IsCheatingEnabled()) {
        co_yield cheating_.ShowFakeAd();
        result.value = cheating_.GetCheatResult();
        co_return;
    }
    co_yield rewardedVideoPresenter_.ShowRewardedVideo(
        {Convert(context), {}},
        [result](bool completed) mutable { result.value.completed = completed; });
}

// ---------------------------------------------------------------- rewards and conditions
bool RewardAdsOverrider::ShouldOverrideContext(const std::string& context) const {
    return context == ClientAdContextStrings::AFTERMATH;
}

std::unique_ptr<IRewardedAdsSequence> RewardAdsOverrider::GetRewardedAdsSequence(
    const std::string& context) const {
    // Null means that nothing is overridden for this context. Otherwise the caller owns the
    // sequence.
    if (!ShouldOverrideContext(context)) return nullptr;
    // Must match the "2 ×" on the button in AftermathWidget.json.
    const GameItemAmount twice{{"Ads", AFTERMATH_MULTIPLY_CURRENCY}, 2};
    return std::make_unique<RewardedAdSingleSequence>(AdRewards{{{twice, 0}}});
}

RewardedAdsSessionsReader::RewardedAdsSessionsReader(ILevelSessionEvents& events)
    : sessionStarted_(events.SessionStarted.Connect([this](const ILevelSessionData& session) {
          // Holds the id of the session that started last; each new start replaces it.
          levelAttemptSessionId_ = session.SessionId();
      })) {}

int LevelAttemptsCounterForAds::GetAttemptsOnCurrentLevel() const {
    return tracker_.GetAttemptsAtLatestLevel();
}
