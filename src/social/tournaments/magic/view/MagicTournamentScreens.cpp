#include "MagicTournamentScreens.h"

#include "cloud/profiles/view/IProfileViews.h"
#include "economy/items/InventoryItem.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "social/tournaments/common/view/RunWithSpinner.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

namespace tournaments {
Routine MagicTournamentScreens::ShowInfoView() const {
    const Ref<MagicTournamentInfoView> view =
        services_.assets.GetAssetModel().CreateMagicTournamentInfoView();
    co_yield ShowUntil(services_.views, view, view->CloseViewPressed);
    services_.system.viewModel.UpdateTimesInfoViewShown();
}

// ---------------------------------------------------------------- retries
// Offers a retry until the player has answered or bought one. After a visit to the shop, they can
// try again.
Routine MagicTournamentScreens::OfferRetry(Ref<MagicTournamentOfferView> view,
                                           std::function<bool()> isAnswered) const {
    const auto isPressed = std::make_shared<bool>(false);
    const Connection pressed = view->RetryButtonPressed.Connect([isPressed] { *isPressed = true; });
    while (view && !isAnswered()) {
        if (!std::exchange(*isPressed, false)) {
            co_yield NextStep;
            continue;
        }
        if (services_.system.timeModel.TournamentJoinWindowFinished()) {
            co_yield ShowTooLateView();
            co_return;
        }
        const EnumeratorResult<bool> granted;
        const int cost = services_.repeatChecker.GetRetryCost();
        view->isBusy = true;
        co_yield services_.repeater.TryAndRepeatTournament(granted);
        if (granted && view)
            co_yield services_.spending
                .Create({.targetTransform = view->CostIconRect(),
                         .targetView = Ref<IView>(*view),
                         .cost = cost,
                         .currencyId = InventoryItem::Coin})
                ->Run();
        if (granted) co_return;
        if (view) view->isBusy = false;
    }
}

Routine MagicTournamentScreens::ShowIntroView(IViewPresentation* presenter,
                                              EnumeratorResult<bool> viewDismissed) const {
    const MagicTournamentRepeatChecker& repeats = services_.repeatChecker;
    const Ref<MagicTournamentIntroView> view =
        services_.assets.GetAssetModel().CreateMagicTournamentIntroView();
    view->Initialize(services_.system.timeModel.TournamentFinished(), repeats.GetRetryCost(),
                     repeats.CanAddUnlimitedLives());
    const ViewAnswer<bool> starts{{view->StartClicked, true}, {view->CloseClicked, false}};
    const int before = services_.system.activation.Data()->TournamentRepeatCounter;
    co_yield ShowDuring(*presenter, view, OfferRetry(view, starts));
    const bool isRetry = services_.system.activation.Data()->TournamentRepeatCounter > before;
    if (starts.ValueOr(false)) services_.system.viewModel.IntroViewJoinPressed = true;
    viewDismissed.value = !isRetry && !starts.ValueOr(false);
    services_.system.viewModel.SetIntroViewShown();
}

// ---------------------------------------------------------------- the standings
void MagicTournamentScreens::FillLeaderboard(MagicTournamentMainView& view) const {
    const auto leaderboard = services_.system.model.Leaderboard();
    if (!leaderboard || leaderboard->Entries().empty())
        return view.ShowErrorMessage(L::Get("The board can't be read right now."));
    const LeaderboardEntries& entries = leaderboard->Entries();
    for (std::size_t i = 0; i < entries.size(); ++i) {
        const TournamentLeaderboardEntry& entry = entries[i];
        auto& row = services_.assets.GetAssetModel().CreateMagicTournamentLeaderboardEntry(
            view.EntryList());
        row.Owner().SetLayerRecursively(view.Owner().layer);
        row.UpdateVisuals(
            {.Name = entry.LeaderboardUser->Name(),
             .Avatar = entry.LeaderboardUser->Avatar(),
             .Index = int(i) + 1,
             .Count = int(entries.size()),
             .Rank = entry.Rank,
             .Score = entry.Score,
             .IsPlayer = entry.IsLocalUser(),
             .EndReward = services_.rewards.GetEndRewardsGameItemsPackage(entry.Rank)});
    }
}

Routine MagicTournamentScreens::RunBoardUntilClosed(Ref<MagicTournamentMainView> view) const {
    const ViewAnswer<bool> closes{{view->CloseViewPressed, true}};
    const auto asksForInfo = std::make_shared<bool>(false);
    const Connection asks =
        view->ShowInfoViewPressed.Connect([asksForInfo] { *asksForInfo = true; });
    while (view && !closes()) {
        if (std::exchange(*asksForInfo, false)) co_yield ShowInfoView();
        co_yield NextStep;
    }
}

Routine MagicTournamentScreens::ShowMainView() const {
    const Ref<MagicTournamentMainView> view =
        services_.assets.GetAssetModel().CreateMagicTournamentMainView();
    FillLeaderboard(*view);
    co_yield ShowDuring(services_.views, view, RunBoardUntilClosed(view));
    services_.system.viewModel.UpdateTimesMainViewShown();
}

// ---------------------------------------------------------------- the end
void MagicTournamentScreens::SetEndState(MagicTournamentEndView& view) const {
    const ITimeLimitedTournamentModel& model = services_.system.model;
    const int rank = model.Rank();
    const bool canRetry = services_.repeatChecker.CanRepeatTournament() &&
                          !services_.system.timeModel.TournamentJoinWindowFinished();
    view.SetRank(rank);
    view.SetReward(services_.rewards.GetEndRewardsGameItemsPackage(rank));
    if (!model.FinalRankPresented()) return view.SetNoRewardState();
    if (rank == 1 && (model.Score() < 1 || !services_.rewards.EndRewardClaimed()))
        view.SetUnclaimedState();
    else if (canRetry)
        view.SetRetryState(services_.repeatChecker.GetRetryCost(),
                           services_.repeatChecker.CanAddUnlimitedLives(),
                           !services_.rewards.EndRewardClaimed());
    else if (rank == 1)
        view.SetClaimedState();
    else
        view.SetNoRewardState();
}

Routine MagicTournamentScreens::ShowEndView() const {
    services_.system.viewModel.UpdateTimesEndViewShown();
    const Ref<MagicTournamentEndView> view =
        services_.assets.GetAssetModel().CreateMagicTournamentEndView();
    SetEndState(*view);
    const ViewAnswer<bool> closes{{view->CloseClicked, true}};
    co_yield ShowDuring(services_.views, view, OfferRetry(view, closes));
}

// ---------------------------------------------------------------- dialogs
static Routine ShowDialog(std::unique_ptr<IBasicDialogViewController> dialog, std::string header,
                          std::string message) {
    dialog->ShowView(header, message, L::Get("Okay"), "");
    co_yield dialog->WaitForResultAndClose({});
}

Routine MagicTournamentScreens::ShowErrorView() const {
    return ShowDialog(
        services_.dialogs.CreateBasicDialogViewController(), L::Get("Connection Error"),
        L::Get("You need to be connected to the internet to participate in the tournament."));
}

Routine MagicTournamentScreens::ShowTooLateView() const {
    return ShowDialog(services_.dialogs.CreateBasicDialogViewController(), L::Get("Time's up!"),
                      L::Get("This one is over. The next one begins soon."));
}

Routine MagicTournamentScreens::ShowProfileEditView() const {
    return services_.profileViews.ShowEditView({});
}

Routine MagicTournamentScreens::RunBehindSpinner(Routine work) const {
    return RunWithSpinner(services_.dialogs, std::move(work));
}
}  // namespace tournaments
