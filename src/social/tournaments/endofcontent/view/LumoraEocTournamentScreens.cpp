#include "LumoraEocTournamentScreens.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/flow.h"
#include "foundation/text/format.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/effects/VisualReward.h"
#include "social/tournaments/common/view/Waiting.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

namespace tournaments {
// ---------------------------------------------------------------- intro, info and errors
Routine LumoraEocTournamentScreens::StayOnIntro(Ref<LumoraEocTournamentIntroView> view) const {
    const ViewAnswer<bool> closes{{view->ClosePressed, true}};
    const auto asksForInfo = std::make_shared<bool>(false);
    const Connection asks = view->InfoPressed.Connect([asksForInfo] { *asksForInfo = true; });
    while (view && !closes()) {
        if (*asksForInfo) co_yield ShowInfo();
        *asksForInfo = false;
        co_yield NextStep;
    }
    s_.system.infoViewModel.MarkInfoViewAsSeen();
    if (view) view->DisableObjectsBeforeClosing();
}

Routine LumoraEocTournamentScreens::ShowIntro() const {
    const Ref<LumoraEocTournamentIntroView> view = s_.assets.Get().CreateIntroView();
    return ShowDuring(s_.views, view, StayOnIntro(view));
}

Routine LumoraEocTournamentScreens::ShowInfo() const {
    const Ref<LumoraEocTournamentInfoView> view = s_.assets.Get().CreateInfoView();
    return ShowUntil(s_.views, view, view->ClosePressed);
}

static std::string CantBeRead() { return L::Get("The board can't be read right now."); }

// Error messages from the service are written for players. Those of a broken connection aren't.
Routine LumoraEocTournamentScreens::ShowError(const ITournamentRequest* request) const {
    const std::string words = request && request->HasError() && !request->HasNoAnswer()
                                  ? request->GetRawResponse()->ErrorInfo()
                                  : "";
    const Ref<LumoraEocTournamentErrorView> view = s_.assets.Get().CreateErrorView();
    view->SetErrorMessage(words.empty() ? CantBeRead() : words);
    return ShowUntil(s_.views, view, view->ConfirmClicked);
}

Routine LumoraEocTournamentScreens::Await(Routine work) const {
    return WithSpinner(s_.dialogs, std::move(work));
}

Routine LumoraEocTournamentScreens::ShowPaid(LumoraEocTournamentPayments::Paid paid) const {
    if (!paid) return {};
    paid->viewSetup.title = L::Get("The Golden Thimble");
    paid->viewSetup.blurBackground = true;
    return s_.flowStack.PushAndWait(s_.rewardFlows.CreateFlow(paid));
}

// ---------------------------------------------------------------- the standings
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
    const LumoraEocTournamentAssetModel& model = s_.assets.Get();
    Node& list = widget.ShowEntries();
    const Node* own = nullptr;
    int place = 0;
    for (const TournamentLeaderboardEntry& entry : leaderboard.Entries()) {
        if (const std::string header = GroupHeader(++place); !header.empty())
            model.CreateLeaderboardGroupSeparator(list).SetText(header);
        const auto& row = widget.UseEndEntry() ? model.CreateLeaderboardEntryEnd(list)
                                               : model.CreateLeaderboardEntry(list);
        row.SetPlayerData(place, *entry.LeaderboardUser, entry.Score, entry.IsLocalUser());
        prizes_.ShowPrize(row.Rewards(), entry.Rank, s_.system.rewards.GetRankRewards(entry.Rank));
        if (!entry.IsLocalUser()) continue;
        own = &row.Owner();
        s_.system.shownProgress.SetLastShownLeaderboardRank(place);
    }
    list.SetLayerBelow(widget.Owner().layer);
    if (!own) return;
    widget.FocusOn(*own);
    s_.system.shownProgress.LeaderboardShown.Raise();
}

Routine LumoraEocTournamentScreens::LoadLeaderboard(Ref<LumoraEocLeaderboardWidget> widget,
                                                    EnumeratorResult<bool> isShown) const {
    widget->ShowLoading();
    const TournamentStateResult request;
    co_yield s_.system.updater.UpdateLeaderboard(request);
    const auto board = s_.system.updater.MostRecentLeaderboard();
    if (!widget) co_return;
    isShown.value =
        request.value && !request.value->HasError() && board && !board->Entries().empty();
    if (!isShown) co_return widget->ShowError(CantBeRead());
    const auto shown = board->Clone();
    const IAttemptsTournamentCommandHandlerHelper& helper = s_.system.commandHelper;
    if (helper.ShouldAddFakeLeaderboardUsers()) helper.AddFakeLeaderboardUsers(*shown);
    PopulateEntries(*widget, *shown);
}

// ---------------------------------------------------------------- individual goals
float LumoraEocTournamentScreens::PartOfGoals(int score) const {
    return float(score) / float(std::max(s_.system.ownGoals.GetMaxGoalAmount(), 1));
}

// If there are more than three goals, only the largest ones are marked.
void LumoraEocTournamentScreens::SetGoalMarkers(
    const LumoraEocTournamentStretchGoals& goals) const {
    const GoalList all = s_.system.ownGoals.GetGoals();
    goals.Owner().SetActive(!all.empty());
    for (std::size_t i = 0; i < all.size(); ++i) {
        const TournamentGoals& goal = all[all.size() - 1 - i];
        goals.SetMarker(
            i, PartOfGoals(goal.Amount), prizes_.GetRewardVisuals(goal.Rewards),
            Format(i == 0 ? "{0}/{1}" : "{0} / {1}", s_.system.progression.Score(), goal.Amount));
    }
    goals.SetProgress(PartOfGoals(s_.system.shownProgress.LastShownIndividualGoalProgress()));
}

Routine LumoraEocTournamentScreens::AnimateGoals(Ref<LumoraEocLeaderboardView> view) const {
    LumoraEocShownProgress& shown = s_.system.shownProgress;
    if (!shown.HasGoalToAnimate()) co_return;
    constexpr float untilItIsSeen = 0.5f;
    co_yield FiberHelper::Wait(untilItIsSeen);
    const auto board = s_.system.updater.MostRecentLeaderboard();
    if (!view || !board) co_return;
    const int score = board->GetUserScore();
    co_yield LumoraEocTournamentStretchGoals::AnimateProgress(
        view->StretchGoals(), PartOfGoals(shown.LastShownIndividualGoalProgress()),
        PartOfGoals(score));
    shown.SetLastShownIndividualGoalProgress(score);
}

// If the player wants to close the view early, it stays until everything is paid.
Routine LumoraEocTournamentScreens::StayOnBoard(Ref<LumoraEocLeaderboardView> view) const {
    const ViewAnswer<bool> closes{{view->ClosePressed, true}};
    view->StretchGoals().HideAll();
    const EnumeratorResult<bool> isShown;
    co_yield LoadLeaderboard(view->LeaderboardWidget(), isShown);
    if (view) SetGoalMarkers(view->StretchGoals());
    if (isShown) {
        co_yield AnimateGoals(view);
        if (const auto board = s_.system.updater.MostRecentLeaderboard())
            if (const auto paid = s_.system.payments.GiveGoalRewards(*board))
                co_yield ShowPaid(paid);
    }
    if (view) view->isSettled = true;
    while (view && !closes()) co_yield NextStep;
}

Routine LumoraEocTournamentScreens::ShowBoard() const {
    const Ref<LumoraEocLeaderboardView> view = s_.assets.Get().CreateLeaderboardView();
    const auto info = std::make_shared<Fiber>();
    const Connection asks = view->ShowInfoView.Connect([this, info] {
        if (info->IsTerminated()) info->Start(ShowInfo());
    });
    co_yield OnExit([info] { info->Terminate(); });
    co_yield ShowDuring(s_.views, view, StayOnBoard(view));
}

// ---------------------------------------------------------------- the end
Routine LumoraEocTournamentScreens::StayAtEnd(
    Ref<LumoraEocTournamentEndView> view,
    std::shared_ptr<ITournamentLeaderboard> leaderboard) const {
    const ViewAnswer<bool> claims{{view->ClaimPressed, true}};
    PopulateEntries(view->LeaderboardWidget(), *leaderboard);
    const int rank = leaderboard->GetUserRank();
    const Items prize = s_.system.rewards.GetRankRewards(rank);
    view->SetRank(rank, leaderboard->GetUserScore());
    if (Node* const place = view->SetRewards(!prize.empty()))
        prizes_.ShowPrize(*place, rank, prize);
    while (view && !claims()) co_yield NextStep;
}

Routine LumoraEocTournamentScreens::ShowEnd(
    std::shared_ptr<ITournamentLeaderboard> leaderboard) const {
    const Ref<LumoraEocTournamentEndView> view = s_.assets.Get().CreateTournamentEndView();
    return ShowDuring(s_.views, view, StayAtEnd(view, std::move(leaderboard)));
}
}  // namespace tournaments
