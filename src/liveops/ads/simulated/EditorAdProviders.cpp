/*
 * Plays the simulated ads in views of the game and reports their course through callbacks. A
 * rewarded video goes through PlayTownFilm, whose result decides whether videoCompleted is called,
 * while an interstitial completes however long it was shown. SimulatedAds owns both providers,
 * registers them with their presenters and adds the command that switches the videos.
 */
#include "EditorAdProviders.h"

#include "EditorAdViews.h"
#include "foundation/console/commands.h"
#include "foundation/time/clock.h"
#include "liveops/ads/IRewardedVideoPresenter.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

Routine PlayTownFilm(IViewPresentation& viewPresentation, std::optional<int> film,
                     EnumeratorResult<bool> wasWatched) {
    const Ref<EditorRewardedVideoView> view =
        CreateView<EditorRewardedVideoView>(EditorRewardedVideoView::path);
    co_yield CloseAtExit(viewPresentation, view);
    film ? view->Films().Show(*film) : view->Films().ShowNext();
    viewPresentation.ShowView(*view);
    bool isClosed = false;
    // The handler writes to a local variable of this routine. The connection is declared after
    // that variable, so it's destroyed first.
    const Connection closes = view->ExitButtonClicked.Connect([&isClosed] { isClosed = true; });
    const double end = frameClock.time + townFilmSeconds;
    // Also ends if the view is destroyed from elsewhere. Then isClosed stays false, and the film
    // doesn't count as watched.
    for (; view && !isClosed; co_yield NextStep)
        view->SetTimerInSeconds(std::clamp(float(end - frameClock.time), 0.0f, townFilmSeconds));
    // Closing after 2 of the 3 seconds gives false, closing after 4 gives true.
    wasWatched.value = isClosed && frameClock.time >= end;
}

Routine EditorRewardedVideoProvider::ShowVideo(AdGroupContext, VideoStarted videoStarted,
                                               VideoCompleted videoCompleted) {
    const std::string id = "EditorAds";
    const EnumeratorResult<bool> wasWatched;
    videoStarted({id});
    co_yield PlayTownFilm(viewPresentation_, {}, wasWatched);
    if (wasWatched) videoCompleted({true, "", id});
}

Routine EditorInterstitialProvider::ShowInterstitial(InterstitialStarted interstitialStarted,
                                                     InterstitialCompleted interstitialCompleted) {
    const std::string id = "EditorAd";
    const Ref<EditorInterstitialView> view =
        CreateView<EditorInterstitialView>(EditorInterstitialView::path);
    interstitialStarted({id});
    co_yield ShowUntil(viewPresentation_, view, view->ExitButtonClicked);
    interstitialCompleted({false, id});
}

namespace {
NAMED_ENUM(VideoSwitch, on, off)
}

SimulatedAds::SimulatedAds(IRewardedVideoPresenter& videos, IInterstitialPresenter& interstitials,
                           IViewPresentation& viewPresentation, Commands& commands)
    : videos_(viewPresentation), interstitials_(viewPresentation) {
    videos.RegisterRewardedVideoProvider(videos_);
    interstitials.Register(interstitials_);
    // The handler keeps a pointer to this object, which must therefore live as long as the command
    // can run. It only changes what AreVideosEnabled returns, so interstitials stay on.
    commands.Add(
        "Ads.Videos", "Turns the town's videos on or off for this run", {{"switch"}},
        [this](VideoSwitch wanted) { videos_.areVideosEnabled = wanted == VideoSwitch::on; });
}
