#include "LumoraEocTournamentClientSystem.h"
#include "cloud/accounts/IAccount.h"
#include "foundation/console/commands.h"
#include "foundation/flows/running_work.h"
#include "foundation/text/format.h"
#include "ui/views/stack/IViewStack.h"

namespace tournaments {
static constexpr auto missingStandingsMessage =
    "The service hasn't sent the final standings of the last run";

// The button that a player would press to continue.
static std::string FindContinueButton(IView& view) {
    return MainScreenNavigator::FindFirstActive(view, {"Claim", "TapArea", "Confirm", "Close"});
}

LumoraEocTournamentCommandHandler::LumoraEocTournamentCommandHandler(
    const LumoraEocTournamentCommandServices& services)
    : services_(services),
      system_(services.flows.system),
      navigator_(services.commands, services.flows.viewStack, services.flows.mainViews,
                 FindContinueButton) {
    Commands& commands = services_.commands;
    commands.Add("EocTournament.Print", "Shows the run and the player's points",
                 [this] { Print(); });
    commands.Add("EocTournament.Join", "Joins a run as a player would", [this] { return Join(); });
    commands.Add("EocTournament.Open",
                 "Opens the standings, and waits until the goals that were reached are paid",
                 [this] { return Open(); });
    commands.Add("EocTournament.Settle", "Goes through the end of a run to the prizes",
                 [this] { return Settle(); });
    commands.Add("EocTournament.DeactivateFeature", "Calls DeactivateFeature", [this] {
        if (Check(system_.activation.HasActiveFeature() ? "" : "There is no tournament now"))
            system_.activation.DeactivateFeature();
    });
    commands.Add("EocTournament.SetScore", "Sets the users score", {{"score"}},
                 [this](int score) { SetScore(score); });
    commands.Add(
        "EocTournament.ShowFakeLeaderboardEntries",
        "Controls whether the leaderboard view should show fake users", {{"show"}},
        [](bool show) { AttemptsTournamentCommandHandlerHelper::UseFakeLeaderboardUsers(show); });
    AddViewCommands();
}

void LumoraEocTournamentCommandHandler::AddViewCommands() {
    Commands& commands = services_.commands;
    commands.Add(
        "EocTournament.GiveRankRewards", "Gives the rewards for the specified rank", {{"rank"}},
        [this](int rank) {
            Show([this, rank] {
                return services_.flows.screens.ShowPaid(
                    system_.payments.CreateVisualReward(system_.rewards.GetRankRewards(rank)));
            });
        });
    commands.Add("EocTournament.RunEndFlow", "Runs the end flow",
                 [this] { Show([this] { return ShowEnd(); }); });
    commands.Add("EocTournament.ShowIntroView", "Shows the intro view",
                 [this] { Show([this] { return services_.flows.screens.ShowIntro(); }); });
    commands.Add("EocTournament.ShowInfoView", "Shows the info view",
                 [this] { Show([this] { return services_.flows.screens.ShowInfo(); }); });
}

bool LumoraEocTournamentCommandHandler::Check(std::string_view problem) const {
    if (!problem.empty()) services_.commands.Fail(std::string(problem));
    return problem.empty();
}

// ---------------------------------------------------------------- state
std::string LumoraEocTournamentCommandHandler::State() const {
    if (!system_.activation.TournamentIsInProgress()) return "over";
    return system_.activation.HasJoinedTournament() ? "running" : "open";
}

void LumoraEocTournamentCommandHandler::Print() const {
    const AttemptsTournamentActivation& activation = system_.activation;
    if (!activation.HasActiveFeature()) return PrintLine("run none");
    PrintLine(Format("run {0} {1} {2}", activation.FeatureID(), State(),
                     std::max(activation.GetSecondsLeft(), 0)));
    LumoraEocTournamentProgression& progression = system_.progression;
    progression.UpdateCurrentLevelValues();
    PrintLine(Format("score {0}", progression.Score()));
    PrintLine(Format("sent {0}", progression.HasUnsubmittedScore() ? "no" : "yes"));
    PrintLine(Format("attempts {0}", progression.Attempts()));
    PrintLine(Format("next {0}", activation.TournamentIsInProgress()
                                     ? progression.PointsForCurrentAttempt()
                                     : 0));
}

// ---------------------------------------------------------------- joining and settling
bool LumoraEocTournamentCommandHandler::IsPlaying() const {
    return system_.activation.TournamentIsInProgress() && system_.activation.HasJoinedTournament();
}

std::string LumoraEocTournamentCommandHandler::FindJoinProblem() const {
    const LumoraEocTournamentActivation& activation = system_.activation;
    if (IsPlaying()) return "The player has already joined";
    if (activation.TournamentIsInProgress()) return "";
    if (!activation.FeatureEnabled()) return "The tournament is switched off";
    if (!services_.featureManager.GetAvailableFeature(activation.Handler()))
        return "There is no tournament now";
    return activation.Query().UserIsAtEndOfContent()
               ? ""
               : "The player doesn't have the stars for all tasks yet, so the story isn't over";
}

Routine LumoraEocTournamentCommandHandler::Join() {
    if (!Check(FindJoinProblem())) co_return;
    if (!services_.account.HasValidProfile()) co_yield services_.account.EnsureProfileExists({});
    LumoraEocTournamentActivation& activation = system_.activation;
    activation.MarkDirty();  // otherwise, the end of the story isn't checked again
    co_yield navigator_.ReturnToMainScreenUntil(
        [&] { return activation.TournamentIsInProgress(); });
    if (!activation.TournamentIsInProgress())
        co_return services_.commands.Fail(activation.HasActiveFeature()
                                              ? missingStandingsMessage
                                              : "The tournament hasn't begun");
    co_yield navigator_.RunFromMainScreen(
        [this] { return IsPlaying() ? Routine() : services_.client.StartFlow(); });
    if (!IsPlaying()) Check("The service didn't let the player join");
}

Routine LumoraEocTournamentCommandHandler::Open() {
    if (!Check(system_.activation.TournamentIsInProgress() ? "" : "There is no tournament now"))
        co_return;
    co_yield navigator_.PressButtonsUntil([this] { return navigator_.IsOnMainScreen(); });
    if (!navigator_.IsOnMainScreen()) co_return;
    co_yield services_.commands.Run("Input.Press EocTournament/Round");
    co_yield RunningWork::WaitUntilIdle();
    co_yield navigator_.PressButtonsUntil([this] {
        const auto* const board =
            dynamic_cast<const LumoraEocLeaderboardView*>(services_.flows.viewStack.ForemostView());
        return board && board->areGoalsPaid;
    });
}

Routine LumoraEocTournamentCommandHandler::Settle() {
    const AttemptsTournamentActivation& activation = system_.activation;
    const auto isDue = [&activation] {
        return activation.HasActiveFeature() && activation.TournamentShouldEnd() &&
               activation.HasJoinedTournament();
    };
    if (!Check(isDue() ? "" : "There are no prizes to claim")) co_return;
    co_yield navigator_.RunFromMainScreen(
        [&] { return isDue() ? services_.client.StartFlow() : Routine(); });
    if (isDue()) Check(missingStandingsMessage);
}

// ---------------------------------------------------------------- showing views
void LumoraEocTournamentCommandHandler::Show(const std::function<Routine()>& view) {
    if (!Check(services_.flows.assets.AreAssetsAvailable()
                   ? ""
                   : "The tournament's art isn't downloaded yet"))
        return;
    if (runner_.IsTerminated()) runner_.Start(view());
}

// Pays nothing.
Routine LumoraEocTournamentCommandHandler::ShowEnd() const {
    co_yield services_.flows.screens.RunBehindSpinner(system_.updater.UpdateLeaderboardStatus());
    const auto board = system_.updater.MostRecentLeaderboard();
    if (!board) co_return;
    co_yield services_.flows.screens.ShowEnd(board->Clone());
    co_yield services_.flows.screens.ShowPaid(
        system_.payments.CreateVisualReward(system_.rewards.GetRankRewards(board->GetUserRank())));
}

void LumoraEocTournamentCommandHandler::SetScore(int score) {
    const auto run = system_.activation.Data();
    if (!Check(!run                 ? "There is no tournament now"
               : score < run->Score ? "The score can't go down"
                                    : ""))
        return;
    constexpr int most = 10'000'000;  // as in the standings
    run->Score = std::min(score, most);
    run->HasUnsubmittedScore = true;
    system_.activation.Save();
    if (runner_.IsTerminated()) runner_.Start(system_.updater.SubmitScore(run->Score, {}));
}
}  // namespace tournaments
