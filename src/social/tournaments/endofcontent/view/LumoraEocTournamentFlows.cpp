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
    s_.system.activation.DeactivateFeature();
    s_.state.InvokeTournamentStateChange();
}

// Checks the run again after each view, because another device may have paid the prizes meanwhile.
// A merge then replaces the run.
Routine LumoraEocTournamentEndFlow::ShowAndPay() const {
    co_yield s_.mainViews.GetMainView()->BlockInputUntilExit();
    const std::string run = s_.system.activation.FeatureID();
    const std::shared_ptr<ITournamentLeaderboard> board =
        s_.system.updater.MostRecentLeaderboard()->Clone();
    co_yield s_.screens.ShowEnd(board);
    constexpr float untilTheViewHasLeft = 0.5f;
    co_yield FiberHelper::Wait(untilTheViewHasLeft);
    if (run != s_.system.activation.FeatureID()) co_return;
    if (const auto paid = s_.system.payments.GiveRankAndGoalRewards(*board))
        co_yield s_.screens.ShowPaid(paid);
    if (run == s_.system.activation.FeatureID()) Close();
}

static bool HasNoEntry(const ITournamentStateRequest& request, PresentResponseResult result) {
    return request.Error() == TournamentRequestError::TournamentNotFound ||
           (!request.HasError() && result == PresentResponseResult::NoValidEntry);
}

Routine LumoraEocTournamentEndFlow::Run(AskedBy askedBy) const {
    LumoraEocTournamentSystem& system = s_.system;
    if (system.rewards.HasClaimedTournamentReward()) co_return Close();
    if (!s_.assets.AreAssetsAvailable()) co_return;
    if (!system.activation.CanAskForEnd(s_.account.Get())) {
        if (askedBy == AskedBy::Player) co_yield s_.screens.ShowError();
        co_return;
    }
    const std::string run = system.activation.FeatureID();
    const TournamentStateResult request;
    if (askedBy == AskedBy::Player || s_.connection.IsConnected())
        co_yield s_.screens.Await(system.updater.UpdateLeaderboard(request));
    if (!request.value) co_return;
    while (!s_.IsMainScreenFree()) co_yield NextStep;
    if (run != system.activation.FeatureID()) co_return;
    const auto result = system.responses.GetResponseResultAsPresent(*request.value);
    const auto board = system.updater.MostRecentLeaderboard();
    const std::string& profileId = s_.account.Get().GetProfile().Id;
    if (HasNoEntry(*request.value, result) && system.activation.HasNoPrizeFor(profileId)) {
        if (const auto data = system.activation.Data()) data->ForgetOthers(profileId);
        co_return Close();
    }
    if (!request.value->HasError() && RewardValidator().IsValidResponseResult(result) && board &&
        !board->Entries().empty()) {
        co_yield ShowAndPay();
    } else if (askedBy == AskedBy::Player) {
        co_yield s_.screens.ShowError(request.value.get());
    }
}

// ---------------------------------------------------------------- the button
Routine LumoraEocTournamentFlow::Run() {
    LumoraEocTournamentSystem& system = s_.system;
    if (system.activation.TournamentShouldEnd()) {
        co_yield endFlow_.Run(AskedBy::Player);
        co_return;
    }
    if (system.infoViewModel.ShouldShowInfoView()) {
        co_yield s_.screens.ShowInfo();
        system.infoViewModel.MarkInfoViewAsSeen();
    }
    const EnumeratorResult<bool> hasAccount;
    co_yield s_.account.TryCreateAccount(hasAccount);
    if (!hasAccount) co_return;
    if (!system.activation.HasJoinedTournament()) {
        const TournamentStateResult request;
        co_yield s_.screens.Await(system.updater.JoinTournament(request));
        if (request.value->HasError()) {
            co_yield s_.screens.ShowError(request.value.get());
            co_return;
        }
    }
    co_yield s_.screens.ShowBoard();
}

// ---------------------------------------------------------------- the pop-up
Routine LumoraEocTournamentPlacement::Run(IPlacementViewPresenter&) { return RunPass(); }

Routine LumoraEocTournamentPlacement::RunPass() const {
    LumoraEocTournamentSystem& system = s_.system;
    AttemptsTournamentActivation& activation = system.activation;
    if (!activation.FeatureEnabled()) {
        if (activation.HasActiveFeature()) endFlow_.Close();
        co_return;
    }
    if (activation.ShouldDeactivateFeature()) co_yield endFlow_.Run(AskedBy::Nobody);
    if (activation.ShouldActivateFeature())
        co_yield Begin();
    else if (s_.account.HasValidAccount())
        SendMissingPoints();
    if (!activation.TournamentIsInProgress() || !system.infoViewModel.ShouldShowInfoView() ||
        !s_.assets.AreAssetsAvailable())
        co_return;
    co_yield s_.screens.ShowInfo();
    system.infoViewModel.MarkInfoViewAsSeen();
}

// If the account hasn't joined yet, joins and sends all points.
void LumoraEocTournamentPlacement::SendMissingPoints() const {
    AttemptsTournamentActivation& activation = s_.system.activation;
    const AttemptsTournamentRun run = activation.GetInstanceCustomData();
    if (run && activation.TournamentIsInProgress() && MustRejoin(run->JoinedAs, s_.account.Get())) {
        run->JoinedInstanceId.clear();
        run->HasUnsubmittedScore = true;
        activation.Save();
    }
    s_.system.levels.SendMissingPoints();
}

Routine LumoraEocTournamentPlacement::Begin() const {
    s_.system.activation.ActivateFeature();
    co_yield s_.screens.ShowIntro();
    co_yield s_.account.TryCreateAccount({});
    co_yield s_.screens.Await(s_.system.updater.UpdateLeaderboard({}));
    s_.state.InvokeTournamentStateChange();
}
}  // namespace tournaments
