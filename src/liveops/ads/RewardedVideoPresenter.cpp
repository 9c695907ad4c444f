#include "RewardedVideoPresenter.h"

#include "AdsLog.h"
#include "IMusicControlProvider.h"
#include "IRewardedVideoAnalytics.h"
#include "IRewardedVideoProvider.h"
#include "RegisterAdProvider.h"
#include "RewardedVideoCoolDowns.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/type_name.h"
#include "foundation/time/clock.h"
#include "persistence/device/ActivityManager.h"

#include <algorithm>

void RewardedVideoReward::Members(MemberList& m) {
    m("Type", itemType);
    m("Amount", amount);
}

RewardedVideoParameters::RewardedVideoParameters(AdGroupContext adGroupContext,
                                                 const std::vector<RewardedVideoReward>& rewards,
                                                 std::optional<std::string> context)
    : adGroupContext(std::move(adGroupContext)),
      rewards(JsonSerializer::Encode(rewards)),
      context(std::move(context)) {}

// ---------------------------------------------------------------- available videos
void RewardedVideoPresenter::RegisterRewardedVideoProvider(IRewardedVideoProvider& provider) {
    RegisterAdProvider(providers_, provider);
}

bool RewardedVideoPresenter::IsVideoAvailableForProvider(std::string_view providerName,
                                                         const AdGroupContext& context) const {
    const auto found = std::ranges::find_if(providers_, [providerName](const auto* provider) {
        return provider->AdProviderDisplayName() == providerName;
    });
    return found != providers_.end() && (*found)->AreVideosEnabled() &&
           (*found)->IsVideoAvailableForContext(context);
}

IRewardedVideoProvider* RewardedVideoPresenter::FindProviderWithVideo(
    const AdGroupContext& context) const {
    const auto found = std::ranges::find_if(providers_, [&context](const auto* provider) {
        return provider->IsVideoAvailableForContext(context) && provider->AreVideosEnabled();
    });
    return found == providers_.end() ? nullptr : *found;
}

bool RewardedVideoPresenter::IsRequestingVideoForContext(const AdGroupContext& context) const {
    return !FindProviderWithVideo(context) &&
           std::ranges::any_of(providers_, [&context](const auto* provider) {
               return provider->IsPreparingVideoForContext(context) && provider->AreVideosEnabled();
           });
}

void RewardedVideoPresenter::RequestVideo() {
    for (IRewardedVideoProvider* const provider : providers_)
        if (provider->AreVideosEnabled()) provider->RequestVideo();
}

// ---------------------------------------------------------------- conditions
bool RewardedVideoPresenter::IsPlacementEnabled(const AdGroupContext& context) const {
    return rewardedVideoCoolDowns_.IsPlacementEnabled(context);
}

bool RewardedVideoPresenter::IsInCooldown(const AdGroupContext& context) const {
    return rewardedVideoCoolDowns_.IsInCooldown(context);
}

std::string RewardedVideoPresenter::GetTimeLeftString(const AdGroupContext& context) const {
    return rewardedVideoCoolDowns_.GetTimeLeftString(context);
}

bool RewardedVideoPresenter::MeetsRequirements(const AdGroupContext& context) const {
    return std::ranges::all_of(requirements_, [&context](const auto* requirement) {
        return requirement->MeetsRequirement(context);
    });
}

bool RewardedVideoPresenter::CanShowRewardedVideo(const AdGroupContext& context) const {
    return MeetsRequirements(context) && !IsInCooldown(context) && FindProviderWithVideo(context);
}

// ---------------------------------------------------------------- showing a video
struct RewardedVideoPresenter::Show {
    IRewardedVideoProvider& provider;
    RewardedVideoParameters data;
    std::function<void(bool)> videoCompleted;
    bool didShowVideo = false, didCompleteVideo = false;

    std::string TypeName() const { return NameOf(typeid(provider)); }
};

Routine RewardedVideoPresenter::ShowRewardedVideo(RewardedVideoParameters data,
                                                  std::function<void(bool)> videoCompleted) {
    IRewardedVideoProvider* const provider = FindProviderWithVideo(data.adGroupContext);
    for (const IRewardedVideoProvider* const other : providers_) {
        if (other == provider) break;
        if (other->AreVideosEnabled())
            Log::Info(adsLog, "No rewarded video were available for provider {0}.",
                      NameOf(typeid(*other)));
    }
    if (!provider) {
        Log::Warning(adsLog,
                     "Failed showing rewarded video, no provider had a rewarded video available.");
        videoCompleted(false);
        co_return;
    }
    co_yield Play(std::make_shared<Show>(*provider, std::move(data), std::move(videoCompleted)));
}

// If the provider fails, no other one is tried. The music always resumes, no matter how the video
// ends.
Routine RewardedVideoPresenter::Play(std::shared_ptr<Show> show) {
    co_yield OnExit([this, show] {
        musicController_.ResumeMusic();
        isPlayingVideo_ = false;
        if (show->didShowVideo) ActivityManager::PopIgnoreNextOnResumeEventIfNoNewIntent();
    });
    isPlayingVideo_ = true;
    musicController_.PauseMusic();
    Log::Info(adsLog, "Showing rewarded video for provider {0}.", show->TypeName());
    co_yield show->provider.ShowVideo(
        show->data.adGroupContext,
        [this, show = show.get()](const VideoImpressionParameters& parameters) {
            show->didShowVideo = true;
            HandleRewardedVideoStarted(*show, parameters);
        },
        [this, show = show.get()](const VideoCompletedParameters& parameters) {
            show->videoCompleted(parameters.didComplete);
            HandleRewardedVideoCompleted(*show, parameters);
            show->didCompleteVideo = parameters.didComplete;
        });
    if (!show->didShowVideo || !show->didCompleteVideo)
        OnRewardedVideoFailed.Raise({show->provider.AdProviderDisplayName()});
}

void RewardedVideoPresenter::HandleRewardedVideoStarted(
    const Show& show, const VideoImpressionParameters& parameters) {
    ActivityManager::PushIgnoreNextOnResumeEventIfNoNewIntent();
    const std::string name = show.provider.AdProviderDisplayName();
    Log::Info(adsLog, "Started rewarded video for provider {0}.", show.TypeName());
    rewardedVideoAnalytics_.LogVideoImpression(show.data, name, parameters.uniqueIdentifier);
    OnRewardedVideoImpression.Raise({name});
}

void RewardedVideoPresenter::HandleRewardedVideoCompleted(
    const Show& show, const VideoCompletedParameters& parameters) {
    Log::Info(adsLog, "Completed rewarded video with completed:{0} for provider {1}.",
              parameters.didComplete, show.TypeName());
    if (!parameters.didComplete) return;
    const std::string name = show.provider.AdProviderDisplayName();
    rewardedVideoAnalytics_.LogVideoCompleted(show.data, name, parameters.uniqueIdentifier,
                                              parameters.forceCloseReason);
    rewardedVideoCoolDowns_.VideoWasCompleted(show.data.adGroupContext);
    OnRewardedVideoCompleted.Raise({name});
}

Routine RewardedVideoPresenter::FetchAndShowRewardedVideo(RewardedVideoParameters data,
                                                          std::function<void(bool)> videoCompleted,
                                                          int timeoutSeconds) {
    if (!CanShowRewardedVideo(data.adGroupContext)) RequestVideo();
    const double deadline = frameClock.unscaledTime + timeoutSeconds;
    while (!CanShowRewardedVideo(data.adGroupContext) && frameClock.unscaledTime < deadline)
        co_yield NextStep;
    if (CanShowRewardedVideo(data.adGroupContext))
        co_yield ShowRewardedVideo(std::move(data), std::move(videoCompleted));
}
