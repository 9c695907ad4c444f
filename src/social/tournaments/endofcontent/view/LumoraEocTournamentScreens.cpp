#include "LumoraEocTournamentScreens.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/flow.h"
#include "foundation/text/format.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/effects/VisualReward.h"
#include "social/tournaments/common/view/RunWithSpinner.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

namespace tournaments {
// ---------------------------------------------------------------- intro, info and errors
Routine LumoraEocTournamentScreens::RunIntroUntilClosed(
    Ref<LumoraEocTournamentIntroView> view) const {
    const ViewAnswer<bool> closes{{view->ClosePressed, true}};
    const auto asksForInfo = std::make_shared<bool>(false);
    const Connection asks = view->InfoPressed.Connect([asksForInfo] { *asksForInfo = true; });
    while (view && !closes()) {
        if (*asksForInfo) co_yield ShowInfo();
        *asksForInfo = false;
        co_yield NextStep;
    }
    services_.system.infoViewModel.MarkInfoViewAsSeen();
    if (view) view->DisableObjectsBeforeClosing();
}

Routine LumoraEocTournamentScreens::ShowIntro() const {
    const Ref<LumoraEocTournamentIntroView> view = services_.assets.Get().CreateIntroView();
    return ShowDuring(services_.views, view, RunIntroUntilClosed(view));
}

Routine LumoraEocTournamentScreens::ShowInfo() const {
    const Ref<LumoraEocTournamentInfoView> view = services_.assets.Get().CreateInfoView();
    return ShowUntil(services_.views, view, view->ClosePressed);
}

static std::string GetBoardErrorText() { return L::Get("The board can't be read right now."); }

// Shows the service's own message for known errors, and a general one for all others, such as a
// broken connection.
Routine LumoraEocTournamentScreens::ShowError(const ITournamentRequest* request) const {
    const std::string words = request && request->HasError() && !request->HasNoAnswer()
                                  ? request->GetRawResponse()->ErrorInfo()
                                  : "";
    const Ref<LumoraEocTournamentErrorView> view = services_.assets.Get().CreateErrorView();
    view->SetErrorMessage(words.empty() ? GetBoardErrorText() : words);
    return ShowUntil(services_.views, view, view->ConfirmClicked);
}

Routine LumoraEocTournamentScreens::RunBehindSpinner(Routine work) const {
    return RunWithSpinner(services_.dialogs, std::move(work));
}

Routine LumoraEocTournamentScreens::ShowPaid(LumoraEocTournamentPayments::Paid paid) const {
    if (!paid) return {};
    paid->viewSetup.title = L::Get("The Golden Thimble");
    paid->viewSetup.blurBackground = true;
    return services_.flowStack.PushAndWait(services_.rewardFlows.CreateFlow(paid));
}

// ---------------------------------------------------------------- the standings
// The groups follow "RankRewards" in the configuration, where places 4 to 10 get the same prize.
static std::string GroupHeader(int place) {
    switch (place) {
        case 1: return L::Get("THE MASTERS");
        case 4: return L::Get("THE RUNNER UPS");
        case 11: return L::Get("THE REST");
        default: return "";
    }
}

// Places are consecutive numbers, but prizes depend on the rank, which equal scores share.
void LumoraEocTournamentScreens::PopulateEntries(const LumoraEocLeaderboardWidget& widget,
                                                 const ITournamentLeaderboard& leaderboard) const {
    const LumoraEocTournamentAssetModel& model = services_.assets.Get();
    Node& list = widget.ShowEntries();
    const Node* own = nullptr;
    int place = 0;
    for (const TournamentLeaderboardEntry& entry : leaderboard.Entries()) {
        if (const std::string header = GroupHeader(++place); !header.empty())
            model.CreateLeaderboardGroupSeparator(list).SetText(header);
        const auto& row = widget.UseEndEntry() ? model.CreateLeaderboardEntryEnd(list)
                                               : model.CreateLeaderboardEntry(list);
        row.SetPlayerData(place, *entry.LeaderboardUser, entry.Score, entry.IsLocalUser());
        iconFactory_.ShowPrize(row.Rewards(), entry.Rank,
                               services_.system.rewards.GetRankRewards(entry.Rank));
        if (!entry.IsLocalUser()) continue;
        own = &row.Owner();
        services_.system.shownProgress.SetLastShownLeaderboardRank(place);
    }
    list.SetLayerRecursively(widget.Owner().layer);
    if (!own) return;
    widget.FocusOn(*own);
    services_.system.shownProgress.LeaderboardShown.Raise();
}

Routine LumoraEocTournamentScreens::LoadLeaderboard(Ref<LumoraEocLeaderboardWidget> widget,
                                                    EnumeratorResult<bool> isShown) const {
    widget->ShowLoading();
    const TournamentStateResult request;
    co_yield services_.system.updater.UpdateLeaderboard(request);
    const auto board = services_.system.updater.MostRecentLeaderboard();
    if (!widget) co_return;
    isShown.value =
        request.value && !request.value->HasError() && board && !board->Entries().empty();
    if (!isShown) co_return widget->ShowError(GetBoardErrorText());
    const auto shown = board->Clone();
    const IAttemptsTournamentCommandHandlerHelper& helper = services_.system.commandHelper;
    if (helper.ShouldAddFakeLeaderboardUsers()) helper.AddFakeLeaderboardUsers(*shown);
    PopulateEntries(*widget, *shown);
}

// ---------------------------------------------------------------- individual goals
float LumoraEocTournamentScreens::GoalFraction(int score) const {
    return float(score) / float(std::max(services_.system.ownGoals.GetMaxGoalAmount(), 1));
}

// If there are more than three goals, only the largest ones are marked.
void LumoraEocTournamentScreens::SetGoalMarkers(
    const LumoraEocTournamentStretchGoals& goals) const {
    const GoalList all = services_.system.ownGoals.GetGoals();
    goals.Owner().SetActive(!all.empty());
    for (std::size_t i = 0; i < all.size(); ++i) {
        const TournamentGoals& goal = all[all.size() - 1 - i];
        goals.SetMarker(i, GoalFraction(goal.Amount), iconFactory_.GetRewardVisuals(goal.Rewards),
                        Format(i == 0 ? "{0}/{1}" : "{0} / {1}",
                               services_.system.progression.Score(), goal.Amount));
    }
    goals.SetProgress(
        GoalFraction(services_.system.shownProgress.LastShownIndividualGoalProgress()));
}

Routine LumoraEocTournamentScreens::AnimateGoals(Ref<LumoraEocLeaderboardView> view) const {
    LumoraEocShownProgress& shown = services_.system.shownProgress;
    if (!shown.HasGoalToAnimate()) co_return;
    constexpr float untilItIsSeen = 0.5f;
    co_yield FiberHelper::Wait(untilItIsSeen);
    const auto board = services_.system.updater.MostRecentLeaderboard();
    if (!view || !board) co_return;
    const int score = board->GetUserScore();
    co_yield LumoraEocTournamentStretchGoals::AnimateProgress(
        view->StretchGoals(), GoalFraction(shown.LastShownIndividualGoalProgress()),
        GoalFraction(score));
    shown.SetLastShownIndividualGoalProgress(score);
}

// If the player wants to close the view early, it stays until everything is paid.
Routine LumoraEocTournamentScreens::RunBoardUntilClosed(Ref<LumoraEocLeaderboardView> view) const {
    const ViewAnswer<bool> closes{{view->ClosePressed, true}};
    view->StretchGoals().HideAll();
    const EnumeratorResult<bool> isShown;
    co_yield LoadLeaderboard(view->LeaderboardWidget(), isShown);
    if (view) SetGoalMarkers(view->StretchGoals());
    if (isShown) {
        co_yield AnimateGoals(view);
        if (const auto board = services_.system.updater.MostRecentLeaderboard())
            if (const auto paid = services_.system.payments.GiveGoalRewards(*board))
                co_yield ShowPaid(paid);
    }
    if (view) view->areGoalsPaid = true;
    while (view && !closes()) co_yield NextStep;
}

Routine LumoraEocTournamentScreens::ShowBoard() const {
    const Ref<LumoraEocLeaderboardView> view = services_.assets.Get().CreateLeaderboardView();
    const auto info = std::make_shared<Fiber>();
    const Connection asks = view->ShowInfoView.Connect([this, info] {
        if (info->IsTerminated()) info->Start(ShowInfo());
    });
    co_yield OnExit([info] { info->Terminate(); });
    co_yield ShowDuring(services_.views, view, RunBoardUntilClosed(view));
}

// ---------------------------------------------------------------- the end
Routine LumoraEocTournamentScreens::RunEndViewUntilClosed(
    Ref<LumoraEocTournamentEndView> view,
    std::shared_ptr<ITournamentLeaderboard> leaderboard) const {
    const ViewAnswer<bool> claims{{view->ClaimPressed, true}};
    PopulateEntries(view->LeaderboardWidget(), *leaderboard);
    const int rank = leaderboard->GetUserRank();
    const Items prize = services_.system.rewards.GetRankRewards(rank);
    view->SetRank(rank, leaderboard->GetUserScore());
    if (Node* const place = view->SetRewards(!prize.empty()))
        iconFactory_.ShowPrize(*place, rank, prize);
    while (view && !claims()) co_yield NextStep;
}

Routine LumoraEocTournamentScreens::ShowEnd(
    std::shared_ptr<ITournamentLeaderboard> leaderboard) const {
    const Ref<LumoraEocTournamentEndView> view = services_.assets.Get().CreateTournamentEndView();
    return ShowDuring(services_.views, view, RunEndViewUntilClosed(view, std::move(leaderboard)));
}
}  // namespace tournaments
