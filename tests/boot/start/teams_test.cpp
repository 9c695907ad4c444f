// Teams as players have them: founded for coins, joined by others, and lost again.
#include "engine/canvas/button.h"
#include "foundation/random/random.h"
#include "game_run.h"
#include "shared_service.h"

namespace {
struct TeamsGame : GameTest {
    using Script = std::vector<std::string>;

    // What the commands print, followed by the team and the player.
    std::string Do(Script commands) {
        commands.insert(commands.end(), {"Teams.Print", "Player.Print"});
        told = RunCommands(std::move(commands));
        return told;
    }
    // "Owls 2 members 400 coins", or "none 900 coins".
    std::string State(Script commands) {
        Do(std::move(commands));
        const std::string team = After("team "), coins = After("Coin: ") + " coins";
        return team == "none" ? "none " + coins
                              : team.substr(team.find(' ') + 1) + " " + After("members ") +
                                    " members " + coins;
    }
    std::string After(std::string_view start) const {
        std::string last = "?";
        for (const std::string_view line : Split(told, '\n'))
            if (line.starts_with(start)) last = line.substr(start.size());
        return last;
    }

    const Script ready{"Level 57", "Player.Name Ada", "Inventory.Give Coin 900"};
    std::string told;
};

// Founds teams, asks and answers at random, several at once, while the connection fails in various
// ways.
Routine DoAnything(Commands* commands, int times) {
    SeededRandom random(23);
    const auto pick = [&random](const auto& from) {
        return from[random.Range(0, int(from.size()))];
    };
    const std::vector<std::string> actions = {"Teams.Found Owls",
                                              "Teams.Found Gulls",
                                              "Teams.Synchronize",
                                              "Teams.Edit type=closed",
                                              "Service.Answer /team/v1/create lost 1",
                                              "Service.Answer /team/v1/create 500 1",
                                              "Service.Answer /team/v1/create -11 1",
                                              "Service.Answer /team/v1/create -18 1",
                                              "Service.Answer /team/v1/create cut 1",
                                              "Service.Answer /team/v1/get lost 1",
                                              "Service.Answer * odd 3",
                                              "Service.Away on",
                                              "Service.Away off",
                                              "Service.Slow 1",
                                              "Service.Slow 0",
                                              "Restart"};
    for (int i = 0; i < times; ++i) {
        for (int frames = random.Range(0, 30); frames > 0; --frames) co_yield NextStep;
        if (random.Range(0, 4) == 0)
            FiberCtrl::Pool().Run(commands->Run(pick(actions)), StepOnce::Yes);
        std::vector<Button*> shown;
        for (Button* const one : NodeTree::Current().Root().FindAllBelow<Button>())
            if (one->Owner().name == "First" || one->Owner().name == "Second") shown.push_back(one);
        if (!shown.empty()) pick(shown)->Press();
    }
}

TeamsGame::Script operator+(TeamsGame::Script a, const TeamsGame::Script& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}
}  // namespace

TEST_F(TeamsGame, FoundingCostsCoinsOnlyIfItSucceeds) {
    const Script found{"Teams.Found Owls", "Input.Press First"};
    const char *const lost = "Service.Answer /team/v1/create lost 1",
                      *const paid = "Owls 1 members 400 coins", *const none = "none 900 coins";
    struct {
        const char *name, *meanwhile;
        Script answers;
        const char *then, *afterwards;
    } const cases[] = {
        {"normal", "Service.Answer * normal", {}, paid, paid},
        {"refused", "Service.Answer /team/v1/create -9 1", {"Input.Press First"}, none, none},
        {"again", lost, {"Input.Press First"}, paid, paid},
        {"cancelled", lost, {"Service.Away on", "Input.Press Second"}, none, paid},
        {"another one after that",
         lost,
         {"Service.Away on", "Input.Press Second", "Service.Away off", "Teams.Found Gulls",
          "Input.Press First", "Input.Press First"},
         paid,
         paid},
        {"again, and still not sure",
         lost,
         {"Service.Answer /team/v1/get lost 1", "Input.Press First", "Input.Press First"},
         paid,
         paid},
    };
    for (const auto& [name, meanwhile, answers, then, afterwards] : cases) {
        options.dataFolder = folder / name;
        EXPECT_EQ(State(ready + Script{meanwhile} + found + answers), then) << name << "\n" << told;
        EXPECT_EQ(State({"Teams.Synchronize"}), afterwards) << name << "\n" << told;
    }
}

// The service sent this answer before it knew of the new team.
TEST_F(TeamsGame, OutdatedAnswerDoesNotRemoveTheNewTeam) {
    addCommands = [](Commands& commands) {
        commands.Add("Aside", "", {{"command"}}, [&commands](RestOfLine line) {
            FiberCtrl::Pool().Run(commands.Run(line.text), StepOnce::Yes);
        });
    };
    EXPECT_EQ(State(ready + Script{"Service.Slow 5", "Aside Teams.Synchronize", "Teams.Found Owls",
                                   "Input.Press First"}),
              "Owls 1 members 400 coins")
        << told;
}

TEST_F(TeamsGame, RandomFailuresNeverChangeThePrice) {
    addCommands = [](Commands& commands) {
        commands.Add("DoAnything", "", {{"times"}},
                     [&commands](int times) { return DoAnything(&commands, times); });
    };
    Do(ready + Script{"DoAnything 250"});
    const std::string state = State({"Teams.Synchronize"});
    EXPECT_TRUE(state == "none 900 coins" || state.ends_with(" 1 members 400 coins")) << told;
}

TEST_F(TeamsGame, OldJoinRequestIsNotAcceptedAfterLeaving) {
    EXPECT_EQ(State({"Level 80", "Player.Name Ada", "Inventory.Give Coin 900", "Teams.Join town-3",
                     "Input.Press First", "Input.Press First", "Teams.Found Owls",
                     "Input.Press First", "Clock.Forward 7200", "Teams.Leave"}),
              "none 400 coins")
        << told;
}

TEST_F(TeamsGame, RefusedTeamsSayWhy) {
    const std::string words = "View.Texts Words", okay = "Input.Press First",
                      closed = "Teams.Join town-3";
    const std::vector<std::string> told = RunCases({
        {"Level 57", "Player.Name Ada", "Teams.Join town-17", words},
        {"Teams.Join town-38", words, okay, "Level 80", "Cloud.Synchronize"},
        {closed, okay, words, okay, closed, okay, words},
        {"Teams.Join town-2", closed, words, okay, "Teams.Join town-0", "Input.Press Yes",
         "Teams.Print"},
    });
    const std::pair<std::size_t, const char*> cases[] = {
        {0, "The team you tried to join is already full."},
        {1, "This team starts at a higher level."},
        {2, "Your request to join Brass Band was sent."},
        {2, "You already tried to join this team."},
        {3, "Brass Band is a closed team. Please leave your current team"},
        {3, "team town-0 "},
    };
    for (const auto& [which, said] : cases)
        EXPECT_TRUE(told[which].contains(said)) << said << " in " << told[which];
}

TEST_F(TeamsGame, HelpEachOther) {
    const SharedService shared(folder);
    options.service = shared.address;
    State(ready + Script{"Teams.Found Owls", "Input.Press First"});
    const std::string owls = After("team "), id = owls.substr(0, owls.find(' '));
    options.dataFolder = folder / "other";
    Do(ready + Script{"Player.Name Ben", "Teams.Join " + id, "Teams.Call RequestLives",
                      "Teams.Call RequestBoosters",
                      R"(Teams.Call RequestLevelHelp {"levelIndex":56,"attemptCount":3})",
                      "Teams.Call GetFullChat"});
    // Finds a request of this kind in the printed chat, and returns the arguments for answering it.
    const auto request = [this](std::string_view kind) {
        constexpr std::string_view start = "\"_id\":\"";
        const std::size_t end = told.find(kind), begin = told.rfind(start, end) + start.size();
        return end == told.npos
                   ? ""
                   : " {\"success\":true,\"requestId\":\"" + told.substr(begin, 36) + "\"}";
    };
    const std::string lives = request("\"type\":2"), boosters = request("\"type\":3"),
                      level = request("\"type\":4");

    options.dataFolder = folder / "data";
    Do({"Teams.Call SendBoosterHelp" + boosters, "Teams.Call SendLevelHelp" + level,
        "Input.Press TeamButton", "Input.Press ChatTab", "Wait 1", "Input.Press Help",
        "Preferences.WriteNow", "Wait 1", "View.Texts ChatTabContent",
        "Teams.Call SendLifeHelp" + lives, "View.Texts"});
    EXPECT_TRUE(told.starts_with("true\ntrue\n")) << told;
    EXPECT_TRUE(told.contains("Help/Disabled/Label: Sent")) << told;
    EXPECT_NE(told.find("You already sent a life to this request."), told.npos) << told;
    EXPECT_EQ(After("Coin: "), "410") << told;

    options.dataFolder = folder / "other";
    Do({"Teams.Call GetActiveLevelHelpRequest", "Teams.Call ClaimLevelHelp" + level,
        "Teams.Call ClaimBoosters" + boosters, "Teams.Call GetFullChat",
        // For a country without teams, the answer is the player's own team.
        R"(Teams.Call GetTeamLeaderboard {"country":"?"})"});
    EXPECT_EQ(request("\"type\":3"), "") << "the request was already claimed: " << told;
    EXPECT_NE(told.find("\"received\":1,\"requested\":5"), told.npos) << told;
    EXPECT_NE(told.find("\"received\":1,\"requested\":3"), told.npos) << told;
    EXPECT_NE(told.find("\n[{\"_id\":\"" + id), told.npos) << told;
}

TEST_F(TeamsGame, PlayersCanJoinAndLeaveThroughTheWindow) {
    const Script inbox{"Input.Press TeamButton", "Input.Press InboxTab", "Wait 1"};
    const std::vector<std::string> told = RunCases({
        // Players without a name must choose one first, or stay outside.
        {"Level 57", "Input.Press TeamButton", "Input.Key Escape", "View.Texts BasicDialogView",
         "Input.Press First", "View.Stack"},
        {"Level 52", "Input.Press TeamButton", "View.Texts TeamView", "Input.Press Panel/Close",
         "Wait 1", "Service.Away on", "Wait 2", "Input.Press TeamButton", "View.Texts Words",
         "Input.Press First", "Service.Away off", "Level 57"},
        // Players who lack a life are led to the list of teams, and so are those who have none
        // left. They find a team by its name, and join it.
        {"Lives.Use",
         "Input.Press Lives",
         "Input.Press AskForMore",
         "View.Stack",
         "Input.Press Panel/Close",
         "Wait 1",
         "Lives.Use",
         "Lives.Use",
         "Lives.Use",
         "Lives.Use",
         "Input.Press Lives",
         "Service.Answer /team/v1/search -9 1",
         "Input.Press AskTeam",
         "View.Texts JoinTabContent",
         "Input.Press Search",
         "Input.Press SearchText",
         "Input.Type Owl",
         "Input.Key Return",
         "Wait 1",
         "Input.Press 0",
         "Wait 1",
         "Input.Press Answers/Join",
         "Wait 1",
         "View.Stack",
         "Teams.Print"},
        // One of two invitations is declined. The other leads away from the player's own team.
        Script{"Service.Invite town-3", "Service.Invite town-0"} + inbox +
            Script{"Input.Press 1/Reject", "Wait 1", "Input.Press 0/Accept", "Input.Press No",
                   "Teams.Print", "Input.Press 0/Accept", "Input.Press Yes", "Wait 1",
                   "Teams.Inbox", "Teams.Print"},
        // One of three players who ask to join is let in, and removed later.
        Script{"Teams.Leave", "Inventory.Give Coin 500", "Teams.Found Owls type=closed",
               "Input.Press First", "Service.Apply 3"} +
            inbox +
            Script{"Input.Press 0/Accept", "Wait 1", "View.Texts InboxTabContent", "Wait 1",
                   "Input.Press 0/Reject", "Wait 1", "Teams.Inbox", "Teams.Print", "Restart",
                   "Input.Press TeamButton", "Input.Press OverviewTab", "Wait 1", "Input.Press 0",
                   "Input.Press Hide", "Input.Press 0", "Input.Press RemoveMember",
                   "Input.Press First", "Wait 1", "View.Texts OverviewTabContent"},
        // The player has joined, but the service fails to return the new team, so the window
        // closes.
        {"Teams.Leave", "Input.Press TeamButton", "Service.Answer /team/v1/get 500 1",
         "Input.Press 0/Join", "Wait 1", "View.Stack"},
        // Saved with another sign and level, then without changes.
        {"Level 80",
         "Teams.Synchronize",
         "Teams.Leave",
         "Inventory.Give Coin 500",
         "Teams.Found Gulls",
         "Input.Press First",
         "Input.Press TeamButton",
         "Input.Press AboutTeam",
         "Input.Press Edit",
         "Input.Press Banner",
         "Input.Press gull",
         "Input.Press Confirm",
         "Input.Press Level/More",
         "Input.Press Save",
         "Wait 1",
         "Input.Press Edit",
         "Input.Press Save",
         "Wait 1",
         "View.Stack",
         "Teams.Synchronize",
         "Teams.Print"},
    });
    EXPECT_TRUE(told[0].contains("To join a team you need a name and a picture.")) << told[0];
    EXPECT_TRUE(told[0].ends_with("\nMainView\n")) << told[0];
    EXPECT_TRUE(told[1].contains("When: Teams open at level 57.\n")) << told[1];
    EXPECT_TRUE(told[1].contains("You need to be connected to the internet")) << told[1];
    EXPECT_TRUE(told[2].starts_with("TeamView\nMainView\n")) << told[2];
    EXPECT_TRUE(told[2].contains("Failed to load teams. Please try again later.")) << told[2];
    EXPECT_TRUE(told[2].contains("\nTeamView\nMainView\nteam town-2 ")) << told[2];
    const std::size_t before = told[3].find("team town-2 "), after = told[3].find("team town-3 ");
    EXPECT_TRUE(before < after && after != told[3].npos) << told[3];
    EXPECT_FALSE(told[3].contains("\ninvite ")) << told[3];
    EXPECT_TRUE(told[4].contains("You accepted the request\n")) << told[4];
    EXPECT_TRUE(told[4].contains("\nmembers 2\n")) << told[4];
    EXPECT_EQ(told[4].find("\nrequest "), told[4].rfind("\nrequest ")) << told[4];
    EXPECT_TRUE(told[4].contains("\nrequest ") && told[4].contains("Members: 1/30")) << told[4];
    EXPECT_EQ(told[5], "MainView\n");
    EXPECT_TRUE(told[6].contains("\nAboutMyTeamView\nTeamView\nMainView\n")) << told[6];
    EXPECT_TRUE(told[6].contains("banner gull\ntype open\nlevel 60\n")) << told[6];
}

TEST_F(TeamsGame, AreSharedByTheirMembers) {
    const SharedService shared(folder);
    options.service = shared.address;
    State(ready + Script{"Teams.Found Owls", "Input.Press First"});
    const std::string owls = After("team "), id = owls.substr(0, owls.find(' '));

    options.dataFolder = folder / "other";
    EXPECT_EQ(State(ready + Script{"Player.Name Ben", "Teams.Join " + id}),
              "Owls 2 members 900 coins")
        << told;
    const std::string ben = After("member 56 member "), benId = ben.substr(0, ben.find(' '));
    options.dataFolder = folder / "data";
    const std::string invite = R"(Teams.Call Invite {"player": {"_id": ")" + benId +
                               R"(", "publicData": {"userProgression": {"progress": )";
    EXPECT_EQ(
        State({"Teams.Synchronize", "Teams.Remove " + benId, "Input.Press First",
               "Teams.Synchronize", invite + "56}}}}", invite + "55}}}}", "View.Texts Words"}),
        "Owls 1 members 400 coins")
        << told;
    EXPECT_TRUE(told.starts_with("true\n")) << told;
    EXPECT_TRUE(told.contains("Your friend is not at a high enough level")) << told;
    options.dataFolder = folder / "other";
    EXPECT_EQ(State({"Teams.Synchronize"}), "none 900 coins") << told;
    EXPECT_EQ(
        State({"Input.Press TeamButton", "Input.Press InboxTab", "Input.Press 0/Accept", "Wait 1"}),
        "Owls 2 members 900 coins")
        << told;
}

TEST_F(TeamsGame, CanBeFoundedEditedAndLeftInTheirWindow) {
    // Players are told about teams once, and led there.
    const Script open{"Input.Press TeamButton"},
        intro{"Service.Calendar on", "Placement.Run TeamIntroPlacement", "Input.Press Continue"},
        found{"Input.Press CreateTab", "Input.Press Name", "Input.Type Gulls😀",
              "Input.Press Banner",    "Input.Press owl",  "Input.Press Confirm",
              "Input.Press Found",     "Input.Press First"};
    EXPECT_EQ(State(ready + intro + found), "Gulls 1 members 400 coins") << told;
    EXPECT_EQ(After("banner "), "owl");
    EXPECT_EQ(State(open + Script{"Input.Press OverviewTab", "Input.Press AboutTeam",
                                  "Input.Press Edit", "Input.Press Type/More", "Input.Press Save",
                                  "Input.Press Panel/Close"}),
              "Gulls 1 members 400 coins")
        << told;
    EXPECT_EQ(After("type "), "closed");
    const Script leave{"Input.Press OverviewTab", "Input.Press AboutTeam", "Input.Press Leave",
                       "View.Texts LeaveView", "Input.Press Yes"};
    EXPECT_EQ(State(open + leave + Script{"Input.Press 0/Join", "View.Stack"}).substr(0, 12),
              "Early Bakers")
        << told;
    EXPECT_TRUE(told.contains("Nobody else is in your team, so it will be gone.")) << told;
    // Players who give up on the connection are back on the main screen.
    const std::string after = Do(
        open + Script{"Input.Press OverviewTab", "Input.Press AboutTeam", "Service.Away on",
                      "Input.Press Leave", "Input.Press Yes", "Input.Press Second", "View.Stack"});
    EXPECT_TRUE(after.contains("\nMainView\n") || after.starts_with("MainView\n")) << after;
    EXPECT_FALSE(after.contains("TeamView")) << after;
    // Without an answer, the window doesn't open, and a message says why.
    EXPECT_TRUE(Do(Script{"Service.Away off", "Service.Answer /team/v1/get 500 5"} + open +
                   Script{"View.Texts"})
                    .contains("That didn't work just now"))
        << told;
}

TEST_F(TeamsGame, TeamIsTiedToTheAccount) {
    Do({"Level 57", "Account.SignIn Odile", "Player.Name Ada", "Teams.Join town-2",
        "Account.SignOut", "Teams.Print", "Account.SignIn Odile", "Wait 1"});
    EXPECT_TRUE(told.contains("\nteam none\n")) << told;
    EXPECT_TRUE(After("team ").starts_with("town-2 ")) << told;
}

TEST_F(TeamsGame, UnreadableTeamDoesNotBlockTheMainScreen) {
    const SharedService shared(folder);
    options.service = shared.address;
    Do(ready + Script{"Service.Answer /team/v1/get 500 50"});
    EXPECT_TRUE(Do({"Wait 2", "View.Stack"}).starts_with("MainView\nteam none\n")) << told;
}

TEST_F(TeamsGame, ClosingTheWindowWhileJoiningStillJoins) {
    Do(ready + Script{"Input.Press TeamButton", "Service.Slow 3", "Input.Press 0/Join", "Wait 3.4",
                      "Input.Press Panel/Close", "Service.Slow 0", "Wait 5"});
    EXPECT_TRUE(After("team ").contains("Early Bakers")) << told;
}

TEST_F(TeamsGame, ClosingTheViewCancelsTheSearch) {
    Do(ready + Script{"Input.Press TeamButton", "Input.Press Search", "Input.Press SearchText",
                      "Input.Type Owl", "Service.Slow 5", "Input.Press Ask/Search", "Wait 1",
                      "Input.Press Panel/Close", "Wait 1", "View.Stack", "Service.Slow 0"});
    EXPECT_TRUE(told.contains("\nTeamView\nMainView\n")) << told;
    EXPECT_FALSE(told.contains("SearchView")) << told;
}
