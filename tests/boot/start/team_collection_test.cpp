// The collection event of a team: the members' points arrive once, and prizes are paid once.
#include "engine/files/child_process.h"
#include "engine/files/disk.h"
#include "game_run.h"
#include "shared_service.h"
#include "social/teamevents/view/TeamCollectionViews.h"

#include <cerrno>
#include <csignal>

namespace {
const std::string submit = "Service.Answer /game/v3/generic-tournament/submit ";
const std::string beginTwoChests =
    R"(Service.Begin team-collection 86400 {"lr":[],"tmr":[{"mr":[)"
    R"({"rp":20,"r":{"Reward":{"items":[{"id":"Inventory.Coin","amount":50}]}}},)"
    R"({"rp":25,"r":{"Reward":{"items":[{"id":"Inventory.Coin","amount":300}]}}}]}]})";

struct TeamCollectionGame : GameTest {
    using Script = std::vector<std::string>;

    TeamCollectionGame() { FetchThemes(); }

    std::string Do(const std::string& player, Script commands) {
        options.dataFolder = folder / player;
        return told = RunCommands(std::move(commands));
    }
    std::string Line(std::string_view start) const {  // the last such line
        std::string found;
        for (const std::string_view line : Split(told, '\n'))
            if (line.starts_with(start)) found = line;
        return found;
    }
    int Coins() const {  // the number that Player.Print has printed
        const std::string line = Line("Coin: ");
        return line.empty() ? 0 : std::stoi(line.substr(6));
    }
    // Joins a team that has hardly begun, and opens the shelves.
    void Begin(const std::string& player) {
        Do(player, {"Level 61", "Player.Name Ada", "Teams.Join town-2",
                    "Service.Begin team-collection 86400", home, "Input.Press Go", "Wait 2",
                    "Input.Press Close"});
    }
    std::string told;
};
}  // namespace

TEST_F(TeamCollectionGame, EachWonLevelArrivesOnce) {
    const std::string won = "Levels.Visit won:home";
    const struct {
        const char* name;
        Script first, second;
        const char* own;
    } cases[] = {
        {"away", {"Service.Away on", won, won, won}, {}, "own 3"},
        {"lost", {submit + "lost 2", won}, {won}, "own 2"},
        {"refused", {submit + "500 2", won, won}, {}, "own 2"},
        {"given up", {won, "Levels.Visit lost:home"}, {}, "own 1"},
        {"unreadable",
         {won, "Service.Answer /game/v3/generic-tournament/status odd 1", won},
         {},
         "own 2"},
    };
    for (const auto& [name, first, second, own] : cases) {
        Begin(name);
        Do(name, first);
        Script after = second;
        after.insert(after.end(), {"Cloud.Synchronize", "TeamCollection.Print"});
        Do(name, after);
        EXPECT_EQ(Line("own "), own) << name << told;
        EXPECT_EQ(Line("unsent "), "unsent 0") << name << told;
    }
}

// The service already has the points, but its answer hasn't been saved.
TEST_F(TeamCollectionGame, NothingCountsTwiceWhenTheGameIsKilled) {
    addCommands = [](Commands& commands) {
        commands.Add("Die", "", [] { std::ignore = std::raise(SIGKILL); });
    };
    Begin("one");
    options.dataFolder = folder / "one";
    options.commands = {"TeamCollection.Points 5", "Die"};
    RunInChild([&] { Play(); });
    Do("one", {"Cloud.Synchronize", "TeamCollection.Print"});
    EXPECT_EQ(Line("own "), "own 5") << told;
    EXPECT_EQ(Line("unsent "), "unsent 0") << told;
}

// The points wait until there is space. News from another device doesn't mean
// that they have arrived.
TEST_F(TeamCollectionGame, PointsArriveOnceTheDiskHasSpace) {
    addCommands = [](Commands& commands) {
        commands.Add("Disk.Fill", "", [] {
            Disk::fault = [](const char* at) {
                return std::string_view(at) == "write" ? ENOSPC : 0;
            };
        });
        commands.Add("Disk.Clear", "", [] { Disk::fault = nullptr; });
    };
    const SharedService shared(folder);
    options.service = shared.address;
    const std::string signIn = "Account.SignIn Ada", sync = "Cloud.Synchronize";
    Begin("one");
    for (const char* const machine : {"one", "two"}) Do(machine, {signIn, sync});
    Do("one", {"Disk.Fill", "TeamCollection.Points 5", "Wait 1", "Disk.Clear"});
    Do("two", {sync, "TeamCollection.Points 10", "Wait 1"});
    Do("one", {sync, "TeamCollection.Print"});
    EXPECT_EQ(Line("own "), "own 15") << told;
}

// The event first waits for points that the service has refused, and then for standings that can't
// be read.
TEST_F(TeamCollectionGame, EndWaitsForAllPoints) {
    const std::string status = "Service.Answer /game/v3/generic-tournament/status ";
    Begin("one");
    Do("one", {submit + "500 99", "TeamCollection.Points 25", "Clock.Forward 90000", home, "Wait 1",
               home, "Wait 1", "View.Stack", submit + "normal", home, "Wait 1", status + "500 99",
               "Clock.Forward 60", "Cloud.Synchronize", "TeamCollection.Settle", "Player.Print"});
    EXPECT_TRUE(told.starts_with("MainView\n")) << told;
    EXPECT_GE(Coins(), 350) << told;
}

// The player looks at the shelves just before the end. Then somebody else fills the last one.
TEST_F(TeamCollectionGame, EndPaysForPointsOfTheLastSeconds) {
    Begin("one");
    Do("one", {"TeamCollection.Points 25", "Clock.Forward 86380", "TeamCollection.Print",
               "Service.Rival team-collection 100", "Clock.Forward 25", "TeamCollection.Settle",
               "Player.Print"});
    EXPECT_GE(Coins(), 550) << told;
}

TEST_F(TeamCollectionGame, LeavingWithUnclaimedPrizesWarns) {
    Begin("one");
    Do("one", {"TeamCollection.Points 25", "Clock.Forward 90000", "View.Texts MainView",
               "Input.Press TeamButton", "Input.Press OverviewTab", "Input.Press AboutTeam",
               "Input.Press Leave", "View.Texts LeaveView"});
    EXPECT_TRUE(told.contains("/TeamCollection/Time/Label: Ended\n")) << told;
    EXPECT_TRUE(told.contains("You'll lose what you've gathered with your team.")) << told;
}

TEST_F(TeamCollectionGame, OfflineEndNoticeAppearsOnce) {
    Begin("one");
    Do("one",
       {"Clock.Forward 90000", "Service.Away on", "Wait 1", home, "View.Stack", "Input.Press First",
        home, "View.Stack", "Service.Away off", "Wait 1", home, "View.Stack"});
    EXPECT_TRUE(told.starts_with("BasicDialogView\nMainView\nMainView\nTeamCollectionMainView\n"))
        << told;
}

TEST_F(TeamCollectionGame, ChestsAndTheEndPayOnce) {
    Begin("one");
    Do("one",
       {"TeamCollection.Open", "TeamCollection.Points 25", "TeamCollection.Claim 20",
        "Refused TeamCollection.Claim 20", "Refused TeamCollection.Claim 120", "Player.Print"});
    EXPECT_EQ(Line("Coin: "), "Coin: 50") << told;
    EXPECT_TRUE(told.contains("That chest is already open")) << told;
    EXPECT_TRUE(told.contains("That shelf isn't full yet")) << told;
    Do("one",
       {"Clock.Forward 90000", "Service.Away on", "Refused TeamCollection.Settle",
        "Service.Away off", "TeamCollection.Settle", "TeamCollection.Print", "Player.Print"});
    EXPECT_TRUE(told.starts_with("The service can't be reached\n")) << told;
    const int coins = Coins();
    EXPECT_GE(coins, 150) << told;
    EXPECT_EQ(Line("run "), "run none") << told;
    Do("one", {home, "Wait 2", "Refused TeamCollection.Settle", "Player.Print"});
    EXPECT_EQ(Coins(), coins) << told;
}

// Once switched off, the event is over, even if it's switched on again at the next start.
TEST_F(TeamCollectionGame, DisabledEventPaysReachedPrizes) {
    const std::string off = R"(Configuration.Set ProgressionFeaturesConfig {"Features": [{)"
                            R"("Id": "TeamCollection", "Enabled": false, "UnlocksAtLevel": 59}]})";
    Begin("one");
    Do("one", {"TeamCollection.Points 25", "Wait 2", off, home, "Wait 4", "View.Stack",
               "Input.Press Close", "Wait 4", "Player.Print"});
    EXPECT_TRUE(told.starts_with("TeamCollectionMainView\nMainView\n")) << told;
    const int coins = Coins();
    EXPECT_GE(coins, 150) << told;
    Do("one", {home, "Wait 4", "Player.Print", "TeamCollection.Print"});
    EXPECT_EQ(Coins(), coins) << told;
    EXPECT_EQ(Line("run "), "run none") << told;
}

// Closes the view before everything has flown in. Commands would wait for that.
TEST_F(TeamCollectionGame, ShownProgressCountsAsSeenAfterAnEarlyClose) {
    addCommands = [](Commands& commands) {
        commands.Add("CloseAtOnce", "", []() -> Routine {
            const auto find = [] {
                return NodeTree::Current().Root().FindBelow<TeamCollectionMainView>();
            };
            while (!find()) co_yield NextStep;
            find()->Owner().Call("Close");
        });
    };
    Begin("one");
    Do("one", {"TeamCollection.Points 15", "Input.Press TeamCollection", "CloseAtOnce", "Wait 1",
               "UserSettings.SettingsToString"});
    EXPECT_TRUE(told.contains(R"({"mid":20,"mp":15})")) << told;
}

// The counter reaches its end before the last books do.
TEST_F(TeamCollectionGame, TickReplacesTheCounterWhenAllBooksHaveArrived) {
    Begin("one");
    Do("one", {"TeamCollection.Points 20", "Input.Press TeamCollection", "Wait 1.5",
               "View.Texts First", "Wait 3", "View.Texts First"});
    const std::size_t counter = told.find("/Count: 20/20\n");
    EXPECT_NE(counter, told.npos) << told;
    EXPECT_EQ(told.rfind("/Count: "), counter) << told;
}

TEST_F(TeamCollectionGame, MembersWithoutPointsAreListedSeparately) {
    Do("one", {"Level 61", "Player.Name Ada", "Inventory.Give Coin 500", "Teams.Found Owls",
               "Input.Press First", "Service.Begin team-collection 86400", home, "Input.Press Go",
               "Wait 2", "View.Texts Rows", "Input.Press Close", "TeamCollection.Points 5",
               "TeamCollection.Open", "View.Texts Rows"});
    const std::size_t line = told.find("Nothing so far\n");
    EXPECT_LT(line, told.find("/Name: Ada\n")) << told;
    EXPECT_EQ(told.rfind("Nothing so far"), line)
        << "the heading must disappear when nobody is below it: " << told;
}

TEST_F(TeamCollectionGame, OwnRowShowsANewNameAtOnce) {
    Begin("one");
    const std::string open = "Input.Press TeamCollection", close = "Input.Press Close";
    Do("one", {open, "Wait 2", close, "Player.Name Bo", open, "Wait 2", "View.Texts Rows"});
    EXPECT_TRUE(told.contains("/Name: Bo\n")) << told;
}

TEST_F(TeamCollectionGame, PlayersWithoutATeamAreInvitedOnce) {
    Do("one", {"Level 61", "Player.Name Ada", "Service.Begin team-collection 86400", home,
               "Input.Press Go", "Wait 2", "Input.Press TeamCollectionNotInTeam/Safe/Panel/Close",
               home, "Wait 2", "Refused Input.Press OpenTeams", "Teams.Join town-2", home, "Wait 2",
               "View.Stack"});
    EXPECT_TRUE(told.contains("\nTeamCollectionMainView\n")) << told;
    Do("one", {"Service.Calendar on", "Placement.Run TeamIntroPlacement"});
    EXPECT_EQ(told, "It has nothing to show now\n") << "they aren't told about teams again";
}

TEST_F(TeamCollectionGame, NoPopUpsOpenDuringTheSearchForATeam) {
    Do("one", {"Level 71", "Player.Name Ada", "Items.Give Inventory.star 20000",
               "Service.Begin team-collection 86400", "Service.Begin end-of-content-tournament",
               home, "Input.Press Go", "Wait 2", "Input.Press OpenTeams", "Wait 2", "View.Stack",
               "Input.Press Close", "Wait 2", "View.Stack"});
    EXPECT_TRUE(told.ends_with("\nTeamView\nMainView\nIntroView\nMainView\n")) << told;
}

TEST_F(TeamCollectionGame, FailedJoinIsRepeatedAtTheNextStart) {
    Do("one",
       {"Level 61", "Player.Name Ada", "Teams.Join town-2", "Service.Begin team-collection 86400",
        "Service.Answer /game/v3/generic-tournament/join 500 9", home, "Input.Press Go"});
    Do("one", {"Wait 1", "Levels.Visit won:home", "Wait 1", "TeamCollection.Print"});
    EXPECT_EQ(Line("own "), "own 1") << told;
}

// The service lets nobody join the next run.
TEST_F(TeamCollectionGame, NextRunPaysNoEarlierPrizes) {
    Begin("one");
    Do("one",
       {"TeamCollection.Points 25", "Clock.Forward 90000", "TeamCollection.Settle",
        "Service.Answer /game/v3/generic-tournament/join 500 9",
        "Service.Begin team-collection 86400", home, "Input.Press Go", "Wait 2", "View.Stack"});
    EXPECT_EQ(told, "BasicDialogView\nMainView\n");
}

TEST_F(TeamCollectionGame, JoiningTooLateSaysThatItIsOver) {
    Do("one",
       {"Level 61", "Player.Name Ada", "Teams.Join town-2", "Service.Begin team-collection 3600",
        home, "Clock.Forward 3700", "Input.Press Go", "Wait 1", "View.Texts BasicDialogView"});
    EXPECT_TRUE(told.contains("Words: This one is over. The next one begins soon.\n")) << told;
}

TEST_F(TeamCollectionGame, ShowsTheCostOfGivingUpAndAnOfflineMessage) {
    Begin("one");
    Do("one", {"Levels.Play", "Input.Press Pause", "Input.Press GiveUp",
               "View.Texts TeamCollectionConsequenceToken", "Restart", "Service.Away on", "Wait 2",
               "Input.Press TeamCollection", "View.Texts BasicDialogView", "Input.Press First",
               "Wait 1", "View.Stack"});
    EXPECT_TRUE(told.contains("ConsequenceToken/Amount: 1\n")) << told;
    EXPECT_TRUE(told.contains("You need to be connected to the internet")) << told;
    EXPECT_TRUE(told.ends_with("\nMainView\n")) << told;
}

TEST_F(TeamCollectionGame, LeavingTheTeamEndsTheEvent) {
    const struct {
        const char *leaves, *next;
    } cases[] = {{"Teams.Leave", "Wait 0"}, {"Service.Expel", "Teams.Join town-1"}};
    for (const auto& [leaves, next] : cases) {
        Begin(leaves);
        Do(leaves, {"TeamCollection.Points 5", leaves, "Teams.Synchronize", next,
                    "Refused TeamCollection.Points 5", "Input.Press TeamCollection", "Wait 1",
                    "View.Stack", "Input.Press Go", "Wait 1", "TeamCollection.Print"});
        EXPECT_TRUE(told.contains("\nTeamCollectionLeaveTeamView\n")) << leaves << told;
        EXPECT_EQ(Line("run "), "run none") << leaves << told;
    }
}

TEST_F(TeamCollectionGame, TeamTierRisesOnceForAllMembers) {
    const SharedService shared(folder);
    options.service = shared.address;
    Begin("ada");
    Do("ben", {"Level 61", "Player.Name Ben", "Teams.Join town-2", home, "Input.Press Go", "Wait 2",
               "TeamCollection.Points 120", "TeamCollection.Print"});
    Do("ada", {"TeamCollection.Points 90", "TeamCollection.Print"});
    EXPECT_EQ(Line("team "), "team 210") << told;
    for (const char* const player : {"ada", "ben"}) {
        Do(player, {"Clock.Forward 90000", "TeamCollection.Settle", "Clock.Forward -90000",
                    "Player.Print"});
        EXPECT_GE(Coins(), 100) << told;
    }
    Do("ada", {"Teams.Call GetTeamSettings"});
    EXPECT_TRUE(told.contains("\"tct\":1")) << told;
    Do("ada", {"Service.Begin team-collection 86400", home, "Input.Press Go", "Wait 2",
               "TeamCollection.Print"});
    EXPECT_EQ(Line("tier "), "tier 1") << told;
}

// Other devices find the run in the player's save, but the team only on the service.
TEST_F(TeamCollectionGame, JoinedPlayersTakePartOnAllTheirMachines) {
    const SharedService shared(folder);
    options.service = shared.address;
    const std::string sync = "Cloud.Synchronize", team = "Service.Answer /team/v1/get ";
    Do("one", {"Level 61", "Player.Name Ada", "Account.SignIn Ada", sync});
    for (const char* const machine : {"two", "three"}) Do(machine, {"Account.SignIn Ada", sync});
    Do("one", {"Teams.Join town-2", "Service.Begin team-collection 86400", home, "Input.Press Go",
               "Wait 2", "Input.Press Close", "TeamCollection.Points 25", sync, team + "500 99"});
    Do("two", {sync, sync, team + "normal", sync, "Levels.Visit won:home", sync,
               "TeamCollection.Print", team + "500 99"});
    EXPECT_EQ(Line("own "), "own 26") << told;
    Do("three", {sync, sync, "Clock.Forward 90000", home, "Wait 1", home, "Wait 1",
                 "TeamCollection.Print", team + "normal"});
    EXPECT_TRUE(Line("run ").contains(" over ")) << told;
}

// As if another device had changed teams while this one was running.
TEST_F(TeamCollectionGame, UnsyncedTeamChangeJoinsWithTheNewTeam) {
    const std::string team = "Service.Answer /team/v1/get ";
    Do("one", {"Level 61", "Player.Name Ada", "Teams.Join town-1"});
    Do("one", {"Wait 1", team + "500 99", R"(Teams.Call JoinTeam {"team": {"_id": "town-2"}})",
               "Input.Press Yes", "Wait 1", team + "normal", "Service.Begin team-collection 86400",
               home, "Input.Press Go", "Wait 2", "View.Stack"});
    EXPECT_TRUE(told.contains("\nTeamCollectionMainView\n")) << told;
}

TEST_F(TeamCollectionGame, SigningInAgainRestoresTheTeamsRun) {
    const std::string signIn = "Account.SignIn Ada", sync = "Cloud.Synchronize";
    Do("one", {"Level 61", "Player.Name Ada", signIn, sync, "Teams.Join town-2",
               "Service.Begin team-collection 86400", home, "Input.Press Go", "Wait 2",
               "Input.Press Close", "TeamCollection.Points 5"});
    Do("one", {"Account.SignOut"});
    Do("one", {"Player.Name Guest", "Teams.Join town-1"});
    Do("one", {sync, signIn, sync});
    Do("one", {sync, home, "Input.Press TeamCollection", "Wait 2", "View.Stack"});
    EXPECT_TRUE(told.contains("TeamCollectionMainView\n")) << told;

    Do("one", {"Account.SignOut"});
    Do("one", {"Clock.Forward 90000", home, "Wait 1", "TeamCollection.Print"});
    EXPECT_TRUE(Line("run ").contains(" over ")) << "the prizes must still be waiting: " << told;
}

// Ada has collected for her own team on another device, and Ben hasn't begun yet.
TEST_F(TeamCollectionGame, GuestsRunIsNotTransferredToTheAccount) {
    const SharedService shared(folder);
    options.service = shared.address;
    const std::string sync = "Cloud.Synchronize";
    Do("ben", {"Level 61", "Player.Name Ben", "Teams.Join town-2", "Account.SignIn Ben", sync});
    Do("ada", {"Level 61", "Player.Name Ada", "Teams.Join town-2", "Account.SignIn Ada",
               "Service.Begin team-collection 86400", home, "Input.Press Go", "Wait 2",
               "Input.Press Close", "TeamCollection.Points 25", "TeamCollection.Claim 20", sync});
    const struct {
        std::string account;
        const char *own, *shelf;
    } cases[] = {{"Ada", "own 25", "shelf 20 claimed"}, {"Ben", "own 0", "shelf 20 ready"}};
    for (const auto& [account, own, shelf] : cases) {
        const std::string machine = "guest " + account;
        Do(machine, {"Level 61", "Player.Name Guest", "Teams.Join town-1", home, "Input.Press Go",
                     "Wait 2", "Input.Press Close", "TeamCollection.Points 5", "Teams.Leave"});
        Do(machine, {"Account.SignIn " + account, sync});
        Do(machine, {sync, home, "Input.Press TeamCollection", "Wait 2", "View.Stack",
                     "TeamCollection.Print"});
        EXPECT_TRUE(told.contains("TeamCollectionMainView\n")) << told;
        EXPECT_EQ(Line("own "), own) << told;
        EXPECT_EQ(Line("shelf 20 "), shelf) << told;
    }
}

// The other device opens a chest, which the service isn't told about, and signs out. During the
// next run, it starts as a guest, signs in again, and opens a chest of that run.
TEST_F(TeamCollectionGame, GuestEndsTheRunOnlyOnTheirOwnMachine) {
    const SharedService shared(folder);
    options.service = shared.address;
    const std::string signIn = "Account.SignIn Ada", sync = "Cloud.Synchronize",
                      claim = "TeamCollection.Claim 20",
                      documents = "Service.Answer /game/v2/user-settings/patch ";
    Do("one", {"Level 61", "Player.Name Ada", "Teams.Join town-2", signIn, beginTwoChests, home,
               "Input.Press Go", "Wait 2", "Input.Press Close", "TeamCollection.Points 25", sync});
    Do("two", {"Tutorials.Enable off", signIn, sync});
    Do("two", {documents + "-18", claim});
    Do("two", {"Account.SignOut"});
    options.facts = {{"clockAhead", "90000"}};
    Do("two", {documents + "normal", beginTwoChests, home, "Wait 1", home, "Wait 1"});
    Do("two", {signIn, "Wait 1", sync});
    Do("two", {home, "TeamCollection.Open", "TeamCollection.Points 20", claim, sync});
    Do("one", {sync, "TeamCollection.Settle"});
    Do("one", {home, "Wait 1", "TeamCollection.Open", "Refused " + claim, "Player.Print"});
    EXPECT_TRUE(told.contains("That chest is already open")) << told;
    EXPECT_EQ(Line("Coin: "), "Coin: 400") << told;
}

// The other device has taken the prizes and joined the next run. This one finds out while it shows
// the shelves of the last run.
TEST_F(TeamCollectionGame, ShownEndPaysOnlyItsOwnRun) {
    const SharedService shared(folder);
    options.service = shared.address;
    const std::string later = "Clock.Forward 90000", signIn = "Account.SignIn Ada",
                      sync = "Cloud.Synchronize",
                      documents = "Service.Answer /game/v2/user-settings/patch ";
    Do("one", {"Level 61", "Player.Name Ada", "Teams.Join town-2", signIn, beginTwoChests, home,
               "Input.Press Go", "Wait 2", "Input.Press Close", "TeamCollection.Points 25", sync});
    Do("two", {signIn, sync});
    Do("two", {later, sync, "TeamCollection.Settle", beginTwoChests, "TeamCollection.Open", sync,
               documents + "-18"});
    Do("one", {later, home, "Wait 3", documents + "normal", sync, "Input.Press Close", "Wait 5",
               home, "Wait 1", "Player.Print", "TeamCollection.Print"});
    EXPECT_EQ(Line("Coin: "), "Coin: 350") << told;
    EXPECT_TRUE(Line("run ").contains(" running ")) << told;
}

// The guest's chests were those of another team. At the first sign-in, the larger
// number of coins wins.
TEST_F(TeamCollectionGame, ChestsOpenedAsGuestAreStillPaidToTheAccount) {
    const SharedService shared(folder);
    options.service = shared.address;
    const std::string later = "Clock.Forward 90000", sync = "Cloud.Synchronize",
                      settle = "TeamCollection.Settle";
    Do("admin", {beginTwoChests});
    const std::pair<std::string, Script> cases[] = {{"Ada", {"TeamCollection.Claim 20"}},
                                                    {"Ben", {later, settle}}};
    for (const auto& [account, opensChests] : cases) {
        const std::string signIn = "Account.SignIn " + account, guest = "guest " + account;
        const Script gathers = {home, "Wait 1", "TeamCollection.Open", "TeamCollection.Points 25"};
        Do(account, {"Level 61", "Player.Name " + account, "Teams.Join town-2",
                     "Inventory.Give Coin 1000", signIn});
        Do(account, gathers);
        Do(account, {sync});
        Do(guest, {"Level 61", "Player.Name Guest", "Teams.Join town-1"});
        Do(guest, gathers);
        Do(guest, opensChests);
        Do(guest, {signIn, sync});
        Do(guest, {later, sync, settle, "Player.Print"});
        EXPECT_EQ(Line("Coin: "), "Coin: 1350") << told;
    }
}

TEST_F(TeamCollectionGame, TheSampleNeedsNoTeam) {
    Do("one", {"Refused TeamCollection.Sample", "Level 61", "Service.Begin team-collection 86400",
               home, "Input.Press Go", "Wait 1", "TeamCollection.Sample", "Wait 5",
               "View.Texts TeamCollectionMainView", "Input.Press Close", "Wait 1", "View.Stack"});
    for (const char* const seen : {"There is no team event now\n", ": The Needle's Eye\n",
                                   ": 62/160\n", "\nTeamCollectionNotInTeam\nMainView\n"})
        EXPECT_TRUE(told.contains(seen)) << seen << " in " << told;
}
