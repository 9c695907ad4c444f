#include "LumoraEocTournamentClientSystem.h"
#include "cloud/accounts/IAccount.h"
#include "foundation/console/commands.h"
#include "foundation/flows/running_work.h"
#include "foundation/text/format.h"
#include "ui/views/stack/IViewStack.h"

namespace tournaments {
static constexpr auto untoldEnd = "The service hasn't sent the final standings of the last run";

// The button that a player would press to continue.
static std::string FindContinueButton(IView& view) {
    return MainScreenNavigator::FirstIn(view, {"Claim", "TapArea", "Confirm", "Close"});
}

LumoraEocTournamentCommandHandler::LumoraEocTournamentCommandHandler(
    const LumoraEocTournamentCommandServices& services)
    : s_(services),
      system_(services.flows.system),
      way_(services.commands, services.flows.viewStack, services.flows.mainViews,
           FindContinueButton) {
    Commands& commands = s_.commands;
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
    AddViews();
}

void LumoraEocTournamentCommandHandler::AddViews() {
    Commands& commands = s_.commands;
    commands.Add("EocTournament.GiveRankRewards", "Gives the rewards for the specified rank",
                 {{"rank"}}, [this](int rank) {
                     Show([this, rank] {
                         return s_.flows.screens.ShowPaid(
                             system_.payments.Display(system_.rewards.GetRankRewards(rank)));
                     });
                 });
    commands.Add("EocTournament.RunEndFlow", "Runs the end flow",
                 [this] { Show([this] { return ShowEnd(); }); });
    commands.Add("EocTournament.ShowIntroView", "Shows the intro view",
                 [this] { Show([this] { return s_.flows.screens.ShowIntro(); }); });
    commands.Add("EocTournament.ShowInfoView", "Shows the info view",
                 [this] { Show([this] { return s_.flows.screens.ShowInfo(); }); });
}

bool LumoraEocTournamentCommandHandler::Check(std::string_view problem) const {
    if (!problem.empty()) s_.commands.Fail(std::string(problem));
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

std::string LumoraEocTournamentCommandHandler::WhyNotJoin() const {
    const LumoraEocTournamentActivation& activation = system_.activation;
    if (IsPlaying()) return "The player has already joined";
    if (activation.TournamentIsInProgress()) return "";
    if (!activation.FeatureEnabled()) return "The tournament is switched off";
    if (!s_.featureManager.GetAvailableFeature(activation.Handler()))
        return "There is no tournament now";
    return activation.Query().UserIsAtEndOfContent()
               ? ""
               : "The player doesn't have the stars for all tasks yet, so the story isn't over";
}

Routine LumoraEocTournamentCommandHandler::Join() {
    if (!Check(WhyNotJoin())) co_return;
    if (!s_.account.HasValidProfile()) co_yield s_.account.EnsureProfileExists({});
    LumoraEocTournamentActivation& activation = system_.activation;
    activation.MarkDirty();  // the game may have asked before, with another result
    co_yield way_.ReturnUntil([&] { return activation.TournamentIsInProgress(); });
    if (!activation.TournamentIsInProgress())
        co_return s_.commands.Fail(activation.HasActiveFeature() ? untoldEnd
                                                                 : "The tournament hasn't begun");
    co_yield way_.Follow([this] { return IsPlaying() ? Routine() : s_.client.StartFlow(); });
    if (!IsPlaying()) Check("The service didn't let the player join");
}

Routine LumoraEocTournamentCommandHandler::Open() {
    if (!Check(system_.activation.TournamentIsInProgress() ? "" : "There is no tournament now"))
        co_return;
    co_yield way_.LeadTo([this] { return way_.IsOnMainScreen(); });
    if (!way_.IsOnMainScreen()) co_return;
    co_yield s_.commands.Run("Input.Press EocTournament/Round");
    co_yield RunningWork::WaitForRest();
    co_yield way_.LeadTo([this] {
        const auto* const board =
            dynamic_cast<const LumoraEocLeaderboardView*>(s_.flows.viewStack.ForemostView());
        return board && board->isSettled;
    });
}

Routine LumoraEocTournamentCommandHandler::Settle() {
    const AttemptsTournamentActivation& activation = system_.activation;
    const auto isDue = [&activation] {
        return activation.HasActiveFeature() && activation.TournamentShouldEnd() &&
               activation.HasJoinedTournament();
    };
    if (!Check(isDue() ? "" : "There are no prizes to claim")) co_return;
    co_yield way_.Follow([&] { return isDue() ? s_.client.StartFlow() : Routine(); });
    if (isDue()) Check(untoldEnd);
}

// ---------------------------------------------------------------- showing views
void LumoraEocTournamentCommandHandler::Show(const std::function<Routine()>& view) {
    if (!Check(s_.flows.assets.AreAssetsAvailable() ? ""
                                                    : "The tournament's art isn't downloaded yet"))
        return;
    if (runner_.IsTerminated()) runner_.Start(view());
}

// Pays nothing.
Routine LumoraEocTournamentCommandHandler::ShowEnd() const {
    co_yield s_.flows.screens.Await(system_.updater.UpdateLeaderboardStatus());
    const auto board = system_.updater.MostRecentLeaderboard();
    if (!board) co_return;
    co_yield s_.flows.screens.ShowEnd(board->Clone());
    co_yield s_.flows.screens.ShowPaid(
        system_.payments.Display(system_.rewards.GetRankRewards(board->GetUserRank())));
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
