/*
 * Waits in a fiber after a sign-in, and then asks for a reboot through events_. RestartWhenReady
 * starts WaitAndRestart, which lets the views finish their animations, waits for the synchronizer
 * and decides only then. The same question object affects the decision, the spinner, the time
 * limit and whether commands have to wait.
 */
#include "RestartAfterSignIn.h"

#include "boot/restart/RebootEvents.h"
#include "cloud/accounts/IAccount.h"
#include "cloud/usersettings/view/IUserSettingsQuestions.h"
#include "engine/web/game_service.h"
#include "foundation/flows/running_work.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"

RestartAfterSignIn::RestartAfterSignIn(IAccount& account, IViewPresentation& presentation,
                                       const IUserSettingsCloudSynchronizer& synchronizer,
                                       const IUserSettingsQuestions& questions,
                                       ISharedViewControllersFactory& sharedViewControllers,
                                       RebootEvents& events)
    : account_(account),
      presentation_(presentation),
      synchronizer_(synchronizer),
      questions_(questions),
      sharedViewControllers_(sharedViewControllers),
      events_(events),
      work_(RunningWork::Add("new beginning", [this] {
          // While a question is open this doesn't count as running work, so whatever waits for it
          // can go on although the fiber hasn't ended.
          return !fiber_.IsTerminated() && !questions_.IsPlayerAsked();
      })) {}

bool RestartAfterSignIn::ShouldRestart() const {
    return account_.IsUserLoggedIn() && !questions_.IsQuittingForNewPlayer();
}

void RestartAfterSignIn::RestartWhenReady() { fiber_.Start(WaitAndRestart()); }

Routine RestartAfterSignIn::WaitAndRestart() {
    co_yield presentation_.WaitForAnimatingViews();
    co_yield WaitUntilSynchronized();
    // Checked after the waits, because the player may have been signed out or have chosen to quit
    // in the meantime.
    if (ShouldRestart()) events_.InvokeRebootRequest();
}

// Shows a spinner, because the restart would end a level that the player starts in the meantime. It
// mustn't cover a question that is already open.
Routine RestartAfterSignIn::WaitUntilSynchronized() {
    if (synchronizer_.IsSynchronizing() && ShouldRestart() && !questions_.IsPlayerAsked()) {
        const std::shared_ptr<ISpinnerViewController> spinner =
            sharedViewControllers_.CreateSpinnerViewController();
        spinner->ShowView(L::Get("Please wait"));
        // The closure shares ownership of the spinner, which therefore outlives this block. It
        // closes when the routine ends, whether the progress has arrived or the time is up.
        co_yield OnExit([spinner] { spinner->CloseView(); });
    }
    double latest = WebTime() + maxWaitSeconds;
    while (synchronizer_.IsSynchronizing() && WebTime() < latest) {
        // Each step with an open question moves the limit. If the wait starts at 100, the limit is
        // 110; with a question open from 104 to 130, it ends up at about 140.
        if (questions_.IsPlayerAsked()) latest = WebTime() + maxWaitSeconds;
        co_yield NextStep;
    }
}
