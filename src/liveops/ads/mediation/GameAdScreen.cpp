#include "GameAdScreen.h"

#include "liveops/ads/simulated/EditorAdProviders.h"
#include "liveops/ads/simulated/EditorAdViews.h"
#include "ui/views/stack/ShowUntil.h"

void GameAdScreen::PlayFilm(int film, std::function<void(bool wasWatched)> closed) {
    showing_.Start(Play(&viewPresentation_, film, std::move(closed)));
}

void GameAdScreen::ShowInterstitial(std::function<void()> closed) {
    showing_.Start(Show(&viewPresentation_, std::move(closed)));
}

// However the ad ends, the library is notified that it has closed.
Routine GameAdScreen::Play(IViewPresentation* views, int film, std::function<void(bool)> closed) {
    const EnumeratorResult<bool> wasWatched;
    co_yield OnExit([wasWatched, closed = std::move(closed)] { closed(wasWatched); });
    co_yield PlayTownFilm(*views, film, wasWatched);
}

Routine GameAdScreen::Show(IViewPresentation* views, std::function<void()> closed) {
    co_yield OnExit(std::move(closed));
    const Ref<EditorInterstitialView> view =
        CreateView<EditorInterstitialView>(EditorInterstitialView::path);
    co_yield ShowUntil(*views, view, view->ExitButtonClicked);
}
