/*
 * Adds a console command that prints one line for each place with a non-empty name. The state
 * comes from the video presenter, the seconds and the count from RewardedVideoCoolDowns.
 */
#include "AdsCommands.h"

#include "ClientAdContextStrings.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "liveops/ads/IRewardedVideoPresenter.h"
#include "liveops/ads/RewardedVideoCoolDowns.h"

#include <algorithm>

static const char* StateOf(const IRewardedVideoPresenter& videos, const std::string& place) {
    // The order matters, because several conditions can hold at once: a place that is switched off
    // prints "off" even during a cooldown. "none" remains for an enabled place that isn't waiting
    // but can't show a video.
    return !videos.IsPlacementEnabled(place)    ? "off"
           : videos.IsInCooldown(place)         ? "waiting"
           : videos.CanShowRewardedVideo(place) ? "ready"
                                                : "none";
}

// Doesn't ask IRewardedAdsFactory, which may count a query as a video that was shown.
AdsCommands::AdsCommands(Commands& commands, IRewardedVideoPresenter& videos,
                         IAdConfigurationProvider& configuration) {
    // The handler keeps references to both services, so they must outlive the command.
    commands.Add(
        "Ads.Print", "Lists the places for videos: state, seconds to wait, videos watched today",
        [&videos, &configuration] {
            const RewardedVideoCoolDowns coolDowns(configuration);
            for (const std::string& place : GetNonEmptyConstStringValues<ClientAdContextStrings>())
                PrintLine(Format("{0} {1} {2} {3}", place, StateOf(videos, place),
                                 std::max(coolDowns.SecondsLeft(place), 0),
                                 RewardedVideoCoolDowns::CountVideosToday(place)));
        });
}
