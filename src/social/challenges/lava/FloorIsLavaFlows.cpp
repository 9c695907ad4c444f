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
    if (!s_.connectionStatus.IsConnected()) {
        co_yield ShowConnectionError();
        co_return;
    }
    if (s_.progression.ProgressionState() == Ready) co_yield Intro(viewPresentation);
    switch (s_.progression.ProgressionState()) {  // the intro may have started a sprint
        case Ready: break;
        case InProgress:
            co_yield s_.activator.HasExpired() ? ShowRunOverMessage(*viewPresentation)
                                               : s_.views.ShowMainView(*viewPresentation);
            break;
        case Completed: co_yield s_.views.ShowRewardView(*viewPresentation); break;
        case Failed: co_yield Intro(viewPresentation); break;
    }
    // The player knows the result now, even if the field wasn't shown.
    s_.animationState.ClearSnapshot();
}

Routine FloorIsLavaFlows::End(IViewPresentation* viewPresentation) const {
    using enum BattleRoyaleProgressionState;
    if (!s_.connectionStatus.IsConnected()) {
        co_yield ShowConnectionError();
        co_return;
    }
    if (s_.progression.ProgressionState() != Ready)
        co_yield s_.views.ShowMainView(*viewPresentation);
    const BattleRoyaleProgressionState state = s_.progression.ProgressionState();
    if (state == Failed) co_yield Intro(viewPresentation);
    if (state == Completed) co_yield s_.views.ShowRewardView(*viewPresentation);
    s_.animationState.ClearSnapshot();
}

// The player's own face comes from the profile. Players without a profile can still take part.
Routine FloorIsLavaFlows::Intro(IViewPresentation* viewPresentation) const {
    EnumeratorResult<Profile> profile;
    co_yield s_.account.EnsureProfileExists(profile);
    EnumeratorResult<bool> hasActivated;
    co_yield s_.views.ShowIntroView(*viewPresentation, hasActivated);
    if (hasActivated.value) co_yield s_.views.ShowLobbyView(*viewPresentation);
}

// Once the run's time is up, the intro view shows the message.
Routine FloorIsLavaFlows::ShowRunOverMessage(IViewPresentation& viewPresentation) const {
    return s_.views.ShowIntroView(viewPresentation, {});
}

Routine FloorIsLavaFlows::ShowConnectionError() const {
    const auto dialog = s_.sharedViewControllers.CreateBasicDialogViewController();
    dialog->ShowView(
        L::Get("Connection Error"),
        L::Get("You need to be connected to the internet to participate in the tournament."),
        L::Get("Okay"), "");
    co_yield dialog->WaitForResultAndClose({});
}
