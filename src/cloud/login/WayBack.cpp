/*
 * Shows a view with a way to cancel while the player visits the sign-in browser. Each visit that
 * the browser opens starts ShowWayBack in the controller's fiber, and the view stays until the
 * player cancels or the visit expires.
 */
#include "WayBack.h"

#include "cloud/signin/SigninBrowser.h"
#include "ui/views/stack/ShowUntil.h"

static Routine ShowWayBack(IViewPresentation* presentation, std::weak_ptr<SigninVisit> visit) {
    const Ref<WayBackView> view = CreateView<WayBackView>("Login/WayBackView");
    const ViewAnswer<bool> cancels{{view->CancelClicked, true}};
    co_yield ShowUntil(*presentation, view, [=] { return cancels() || visit.expired(); });
    // The weak pointer doesn't keep the visit alive, so lock gives null if it has ended by itself.
    if (const auto waiting = visit.lock(); waiting && cancels()) waiting->isGivenUp = true;
}

WayBackController::WayBackController(SigninBrowser& browser, IViewPresentation& presentation)
    : opened_(browser.Opened.Connect([this, &presentation](std::weak_ptr<SigninVisit> visit) {
          fiber_.Start(ShowWayBack(&presentation, std::move(visit)));
      })) {}
