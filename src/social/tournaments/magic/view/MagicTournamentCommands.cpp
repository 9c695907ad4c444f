#include "MagicTournamentClientSystem.h"
#include "cloud/accounts/IAccount.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "persistence/device/IInternetConnectionStatus.h"

namespace tournaments {
static constexpr auto noConnection = "There is no connection to the service";

// The button that a player would press to continue.
static std::string FindNextButton(IView& view) {
    return dynamic_cast<MagicTournamentIntroView*>(&view)
               ? MainScreenNavigator::FindFirstActive(view, {"Start", "Retry", "Close"})
               : MainScreenNavigator::FindFirstActive(view,
                                                      {"Claim", "Continue", "TapArea", "Close"});
}

MagicTournamentCommands::MagicTournamentCommands(const MagicTournamentCommandServices& services)
    : services_(services),
      system_(services.services.flows.system),
      screens_(services.services.screens),
      navigator_(services.commands, services.services.viewStack, services.services.mainViews,
                 FindNextButton) {
    Commands& commands = services_.commands;
    commands.Add("MagicTournament.Print", "Shows the run, the player's points and the standings",
                 [this] { return Print(); });
    commands.Add("MagicTournament.Join", "Joins a run as a player would; after a run, buys a retry",
                 [this] { return Join(); });
    commands.Add("MagicTournament.Settle", "Goes through the end of a run to the prize",
                 [this] { return Settle(); });
    commands.Add("MagicTournament.Tokens", "Adds tokens to the current attempt", {{"amount"}},
                 [this](int amount) { Collect(amount); });
    commands.Add("MagicTournament.Simulate", "Plays without the service, against made-up players",
                 {{"switch", [] { return std::vector<std::string>{"on", "off"}; }}},
                 [this](std::string how) {
                     if (Check(how == "on" || how == "off" ? "" : "The switch must be on or off"))
                         system_.Simulate(how == "on");
                 });
}

bool MagicTournamentCommands::Check(std::string_view problem) const {
    if (!problem.empty()) services_.commands.Fail(std::string(problem));
    return problem.empty();
}

// ---------------------------------------------------------------- state
bool MagicTournamentCommands::HasPrize() const {
    return system_.activation.HasActiveFeature() && system_.timeModel.TournamentFinished() &&
           !screens_.rewards.EndRewardClaimed();
}

std::string MagicTournamentCommands::State() const {
    if (system_.model.IsRunning()) return "running";
    if (HasPrize()) return "over";
    return system_.model.JoinedTournament() || system_.timeModel.TournamentJoinWindowFinished()
               ? "settled"
               : "open";
}

Routine MagicTournamentCommands::Print() const {
    if (!system_.activation.HasActiveFeature()) {
        PrintLine("run none");
        co_return;
    }
    PrintLine(Format("run {0} {1} {2}", system_.activation.FeatureID(), State(),
                     services_.client.timer.GetSecondsLeft()));
    PrintLine(Format("score {0}", system_.model.Score()));
    PrintLine(Format("tokens {0}", services_.levels.score.CurrentScore()));
    PrintLine(Format("retries {0}", system_.activation.Data()->TournamentRepeatCounter));
    if (!system_.model.JoinedTournament()) co_return;
    co_yield system_.cloud.UpdateLeaderboard({});
    const auto board = system_.model.Leaderboard();
    if (!board) co_return;
    int place = 0;
    for (const TournamentLeaderboardEntry& entry : board->Entries())
        PrintLine(Format("{0} {1} {2} {3}", entry.IsLocalUser() ? "you" : "place", ++place,
                         entry.Score, entry.LeaderboardUser->Name()));
}

void MagicTournamentCommands::Collect(int tokens) const {
    if (!Check(tokens > 0 ? "" : "The amount must be at least 1") ||
        !Check(services_.levels.board.IsCounting()
                   ? ""
                   : "There is no current attempt that counts tokens"))
        return;
    services_.levels.board.Collect({4, 4}, tokens);
}

// ---------------------------------------------------------------- joining and settling
std::string MagicTournamentCommands::FindJoinProblem() const {
    const MagicTournamentRepeatChecker& repeats = screens_.repeatChecker;
    if (!system_.activation.IsFeatureActiveAndValid())
        return "There is no Shimmerfest at the moment";
    if (!services_.services.flows.connection.IsConnected()) return noConnection;
    if (system_.model.IsRunning()) return "The player has already joined";
    if (system_.timeModel.TournamentJoinWindowFinished()) return "It's too late to join";
    if (!system_.model.JoinedTournament()) return "";
    if (!repeats.CanRepeatTournament()) return "The player can't try again";
    return services_.inventory.GetAmount(InventoryItem::Coin) < repeats.GetRetryCost()
               ? Format("Another run costs {0} coins", repeats.GetRetryCost())
               : "";
}

// The player may already have joined through the intro of a new Shimmerfest, so this checks again
// before joining.
Routine MagicTournamentCommands::Join() {
    if (HasPrize()) co_yield Settle();
    if (HasPrize()) co_return;
    const auto hasBegun = [this] { return !system_.activation.CanNextRunBegin(); };
    if (hasBegun() && !Check(FindJoinProblem())) co_return;
    IAccount& account = services_.services.flows.account;
    if (!account.HasValidProfile()) co_yield account.EnsureProfileExists({});
    co_yield navigator_.ReturnToMainScreenUntil(hasBegun);
    co_yield navigator_.RunFromMainScreen([this] {
        return FindJoinProblem().empty() ? services_.client.launcher.LaunchStartFlow() : Routine();
    });
    if (system_.model.IsRunning()) co_return;
    const std::string why = FindJoinProblem();
    Check(why.empty() ? "The service didn't let the player join" : why);
}

Routine MagicTournamentCommands::Settle() {
    if (!Check(!HasPrize()                                         ? "There is no prize to claim"
               : services_.services.flows.connection.IsConnected() ? ""
                                                                   : noConnection))
        co_return;
    co_yield navigator_.RunFromMainScreen(
        [this] { return HasPrize() ? services_.client.launcher.LaunchEndFlow() : Routine(); });
    if (HasPrize()) Check("The service hasn't sent the final standings");
}
}  // namespace tournaments
