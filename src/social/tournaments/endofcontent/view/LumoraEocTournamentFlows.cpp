#include "LumoraEocTournamentFlows.h"

#include "cloud/accounts/IAccount.h"
#include "cloud/profiles/view/IProfileViews.h"
#include "foundation/fibers/fiber_helper.h"
#include "mainflow/MainView.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewStack.h"

namespace tournaments {
bool LumoraEocAccount::HasValidAccount() const { return account_.HasValidProfile(); }

Routine LumoraEocAccount::TryCreateAccount(EnumeratorResult<bool> succeeded) const {
    succeeded.value = HasValidAccount();
    if (succeeded) co_return;
    const EnumeratorResult<Profile> made;
    co_yield account_.EnsureProfileExists(made);
    if (!made.value.IsValid()) co_return;
    co_yield profileViews_.ShowEditView(succeeded);
    if (succeeded) co_return;
    const auto dialog = dialogs_.CreateBasicDialogViewController();
    dialog->ShowView(L::Get("Error"),
                     L::Get("Profile creation went wrong, try again through settings."),
                     L::Get("Okay"), "");
    co_yield dialog->WaitForResultAndClose({});
}

bool LumoraEocTournamentFlowServices::IsMainScreenFree() const {
    const IView* const view = viewStack.ForemostView();
    return view && mainViews.IsMainView(*view);
}

// ---------------------------------------------------------------- the end
void LumoraEocTournamentEndFlow::Close() const {
    services_.system.activation.DeactivateFeature();
    services_.state.InvokeTournamentStateChange();
}

// Checks the run again after each view, because another device may have paid the prizes meanwhile.
// A merge then replaces the run.
Routine LumoraEocTournamentEndFlow::ShowAndPay() const {
    co_yield services_.mainViews.GetMainView()->BlockInputUntilExit();
    const std::string run = services_.system.activation.FeatureID();
    const std::shared_ptr<ITournamentLeaderboard> board =
        services_.system.updater.MostRecentLeaderboard()->Clone();
    co_yield services_.screens.ShowEnd(board);
    constexpr float untilTheViewHasLeft = 0.5f;
    co_yield FiberHelper::Wait(untilTheViewHasLeft);
    if (run != services_.system.activation.FeatureID()) co_return;
    if (const auto paid = services_.system.payments.GiveRankAndGoalRewards(*board))
        co_yield services_.screens.ShowPaid(paid);
    if (run == services_.system.activation.FeatureID()) Close();
}

static bool HasNoEntry(const ITournamentStateRequest& request, PresentResponseResult result) {
    return request.Error() == TournamentRequestError::TournamentNotFound ||
           (!request.HasError() && result == PresentResponseResult::NoValidEntry);
}

Routine LumoraEocTournamentEndFlow::Run(RequestedBy askedBy) const {
    LumoraEocTournamentSystem& system = services_.system;
    if (system.rewards.HasClaimedTournamentReward()) co_return Close();
    if (!services_.assets.AreAssetsAvailable()) co_return;
    if (!system.activation.CanRequestEnd(services_.account.Get())) {
        if (askedBy == RequestedBy::Player) co_yield services_.screens.ShowError();
        co_return;
    }
    const std::string run = system.activation.FeatureID();
    const TournamentStateResult request;
    if (askedBy == RequestedBy::Player || services_.connection.IsConnected())
        co_yield services_.screens.RunBehindSpinner(system.updater.UpdateLeaderboard(request));
    if (!request.value) co_return;
    while (!services_.IsMainScreenFree()) co_yield NextStep;
    if (run != system.activation.FeatureID()) co_return;
    const auto result = system.responses.GetResponseResultAsPresent(*request.value);
    const auto board = system.updater.MostRecentLeaderboard();
    const std::string& profileId = services_.account.Get().GetProfile().Id;
    if (HasNoEntry(*request.value, result) && system.activation.HasNoPrizeFor(profileId)) {
        if (const auto data = system.activation.Data()) data->ForgetOtherProfiles(profileId);
        co_return Close();
    }
    if (!request.value->HasError() && RewardValidator().IsValidResponseResult(result) && board &&
        !board->Entries().empty()) {
        co_yield ShowAndPay();
    } else if (askedBy == RequestedBy::Player) {
        co_yield services_.screens.ShowError(request.value.get());
    }
}

// ---------------------------------------------------------------- the button
Routine LumoraEocTournamentFlow::Run() {
    LumoraEocTournamentSystem& system = services_.system;
    if (system.activation.TournamentShouldEnd()) {
        co_yield endFlow_.Run(RequestedBy::Player);
        co_return;
    }
    if (system.infoViewModel.ShouldShowInfoView()) {
        co_yield services_.screens.ShowInfo();
        system.infoViewModel.MarkInfoViewAsSeen();
    }
    const EnumeratorResult<bool> hasAccount;
    co_yield services_.account.TryCreateAccount(hasAccount);
    if (!hasAccount) co_return;
    if (!system.activation.HasJoinedTournament()) {
        const TournamentStateResult request;
        co_yield services_.screens.RunBehindSpinner(system.updater.JoinTournament(request));
        if (request.value->HasError()) {
            co_yield services_.screens.ShowError(request.value.get());
            co_return;
        }
    }
    co_yield services_.screens.ShowBoard();
}

// ---------------------------------------------------------------- the pop-up
Routine LumoraEocTournamentPlacement::Run(IPlacementViewPresenter&) { return UpdateTournament(); }

Routine LumoraEocTournamentPlacement::UpdateTournament() const {
    LumoraEocTournamentSystem& system = services_.system;
    AttemptsTournamentActivation& activation = system.activation;
    if (!activation.FeatureEnabled()) {
        if (activation.HasActiveFeature()) endFlow_.Close();
        co_return;
    }
    if (activation.ShouldDeactivateFeature()) co_yield endFlow_.Run(RequestedBy::Nobody);
    if (activation.ShouldActivateFeature())
        co_yield Begin();
    else if (services_.account.HasValidAccount())
        SendMissingPoints();
    if (!activation.TournamentIsInProgress() || !system.infoViewModel.ShouldShowInfoView() ||
        !services_.assets.AreAssetsAvailable())
        co_return;
    co_yield services_.screens.ShowInfo();
    system.infoViewModel.MarkInfoViewAsSeen();
}

// Also joins if the account hasn't joined yet, and then sends all points.
void LumoraEocTournamentPlacement::SendMissingPoints() const {
    AttemptsTournamentActivation& activation = services_.system.activation;
    const AttemptsTournamentRun run = activation.GetInstanceCustomData();
    if (run && activation.TournamentIsInProgress() &&
        MustRejoin(run->JoinedProfileId, services_.account.Get())) {
        run->JoinedInstanceId.clear();
        run->HasUnsubmittedScore = true;
        activation.Save();
    }
    services_.system.levels.SendMissingPoints();
}

Routine LumoraEocTournamentPlacement::Begin() const {
    services_.system.activation.ActivateFeature();
    co_yield services_.screens.ShowIntro();
    co_yield services_.account.TryCreateAccount({});
    co_yield services_.screens.RunBehindSpinner(services_.system.updater.UpdateLeaderboard({}));
    services_.state.InvokeTournamentStateChange();
}
}  // namespace tournaments
