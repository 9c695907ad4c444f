/*
 * Chooses which views the player sees, from the connection and the state of the sprint. Main is
 * for opening the challenge and End for the moment after a level. Both stop at an error dialog
 * when offline, and both run the intro after a loss, so that the player can go on to the lobby
 * from there. Each view is awaited before the state is read again.
 */
#include "FloorIsLavaFlows.h"

#include "FloorIsLavaViewAnimationState.h"
#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/Profile.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/elimination/IBattleRoyale.h"
#include "ui/languages/L.h"

Routine FloorIsLavaFlows::Main(IViewPresentation* viewPresentation) const {
    using enum BattleRoyaleProgressionState;
    if (!services_.connectionStatus.IsConnected()) {
        co_yield ShowConnectionError();
        // Leaves before the snapshot is cleared, so the result can still be shown later.
        co_return;
    }
    if (services_.progression.ProgressionState() == Ready) co_yield RunIntro(viewPresentation);
    switch (services_.progression.ProgressionState()) {  // the intro may have started a sprint
        // The player closed the intro without starting, so there's nothing more to show.
        case Ready: break;
        case InProgress:
            // Only a sprint in progress is checked for expiry. A completed one still gets its
            // reward view after the time is up.
            co_yield services_.activator.HasExpired()
                ? ShowRunOverMessage(*viewPresentation)
                : services_.views.ShowMainView(*viewPresentation);
            break;
        case Completed: co_yield services_.views.ShowRewardView(*viewPresentation); break;
        case Failed: co_yield RunIntro(viewPresentation); break;
    }
    // The player knows the result now, even if the main view wasn't shown.
    services_.animationState.ClearSnapshot();
}

// Unlike Main, this doesn't clear the snapshot. FloorIsLavaFeatureOutcome does that when its own
// routine exits.
Routine FloorIsLavaFlows::End(IViewPresentation* viewPresentation) const {
    using enum BattleRoyaleProgressionState;
    if (!services_.connectionStatus.IsConnected()) {
        co_yield ShowConnectionError();
        co_return;
    }
    if (services_.progression.ProgressionState() != Ready)
        co_yield services_.views.ShowMainView(*viewPresentation);
    // Read after the main view, as the state may change while that is open, and kept in a copy, as
    // the intro below may start a new sprint.
    const BattleRoyaleProgressionState state = services_.progression.ProgressionState();
    if (state == Failed) co_yield RunIntro(viewPresentation);
    if (state == Completed) co_yield services_.views.ShowRewardView(*viewPresentation);
}

// The player's own face comes from the profile. Players without a profile can still take part.
Routine FloorIsLavaFlows::RunIntro(IViewPresentation* viewPresentation) const {
    EnumeratorResult<Profile> profile;
    // The result isn't looked at: the intro follows either way.
    co_yield services_.account.EnsureProfileExists(profile);
    EnumeratorResult<bool> hasActivated;
    co_yield services_.views.ShowIntroView(*viewPresentation, hasActivated);
    // The intro view fills in hasActivated before it finishes. If it's false, the lobby is
    // skipped.
    if (hasActivated.value) co_yield services_.views.ShowLobbyView(*viewPresentation);
}

// Once the run's time is up, the intro view shows the message.
Routine FloorIsLavaFlows::ShowRunOverMessage(IViewPresentation& viewPresentation) const {
    return services_.views.ShowIntroView(viewPresentation, {});
}

Routine FloorIsLavaFlows::ShowConnectionError() const {
    // The local variable keeps the dialog for the whole wait, until the player has closed it.
    const auto dialog = services_.sharedViewControllers.CreateBasicDialogViewController();
    dialog->ShowView(
        L::Get("Connection Error"),
        L::Get("You need to be connected to the internet to participate in the tournament."),
        L::Get("Okay"), "");
    co_yield dialog->WaitForResultAndClose({});
}
