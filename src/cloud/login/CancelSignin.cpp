/*
 * Shows the cancel view each time the browser opens for a sign-in, and marks the visit as
 * cancelled if the player clicks.
 */
#include "CancelSignin.h"

#include "cloud/signin/SigninBrowser.h"
#include "ui/views/stack/ShowUntil.h"

// Takes a weak pointer so as not to keep the visit alive, since its expiry also ends the wait.
static Routine ShowCancelView(IViewPresentation* presentation, std::weak_ptr<BrowserSignin> visit) {
    const Ref<WayBackView> view = CreateView<WayBackView>("Login/WayBackView");
    const ViewAnswer<bool> cancels{{view->CancelClicked, true}};
    co_yield ShowUntil(*presentation, view, [=] { return cancels() || visit.expired(); });
    // The visit may already be gone; then a click has no effect.
    if (const auto waiting = visit.lock(); waiting && cancels()) waiting->isCancelled = true;
}

CancelSigninController::CancelSigninController(SigninBrowser& browser,
                                               IViewPresentation& presentation)
    : opened_(browser.Opened.Connect([this, &presentation](std::weak_ptr<BrowserSignin> visit) {
          fiber_.Start(ShowCancelView(&presentation, std::move(visit)));
      })) {}
