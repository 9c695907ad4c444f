// What the members of a team say, ask for and give, in the game and on its service.
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "game_run.h"
#include "shared_service.h"

#include <set>

namespace {
struct TeamTalkGame : GameTest {
    using Script = std::vector<std::string>;

    std::string Do(const std::string& player, Script commands) {
        options.dataFolder = folder / player;
        return told = RunCommands(std::move(commands));
    }
    std::string Line(std::string_view start) const {
        for (const std::string_view line : Split(told, '\n'))
            if (line.starts_with(start)) return std::string(line);
        return "";
    }
    const Script join{"Level 57", "Player.Name Ada", "Teams.Join town-2"};
    std::string told;
};
}  // namespace

TEST_F(TeamTalkGame, HelpingIsRewardedOnce) {
    const std::string sendLife = "Service.Answer /team/v1/lives/send ";
    struct {
        const char* name;
        Script meanwhile;
        const char* coins;
    } const cases[] = {
        {"normal", {}, "Coin: 10"},
        {"lost", {sendLife + "lost 1"}, "Coin: 10"},
        {"refused", {sendLife + "-9 1"}, ""},
    };
    for (const auto& [name, meanwhile, coins] : cases) {
        Script script = join;
        script.insert(script.end(), {"Clock.Forward 60", "Service.NeedLives"});
        script.insert(script.end(), meanwhile.begin(), meanwhile.end());
        script.insert(script.end(), {"Teams.Help", "View.Stack"});
        Do(name, script);
        Do(name, {"Teams.Chat", "Teams.Chat", "Player.Print"});
        EXPECT_EQ(Line("Coin: "), coins) << name << "\n" << told;
    }
}

TEST_F(TeamTalkGame, LivesAreAskedForInTheChatAndClaimedInTheInbox) {
    Script script = join;
    script.insert(script.end(),
                  {"Lives.Use", "Lives.Use", "Lives.Use", "Input.Press TeamButton",
                   "Input.Press ChatTab", "Input.Press Request", "Input.Press Answer/Request",
                   "Service.Help 4", "Input.Press InboxTab", "Input.Press 0/Claim", "Wait 3",
                   "Lives.Print", "Teams.Inbox", "Teams.Chat"});
    Do("one", script);
    EXPECT_TRUE(told.contains("lives 1\n")) << "there was only room for three lives: " << told;
    EXPECT_TRUE(told.contains("asks 4/5 ")) << told;
    EXPECT_GT(std::stoi("0" + Line("request ").substr(8)), 14000) << told;
    // The service decides how long to wait. The machine's clock can't make that shorter, or longer
    // than a whole wait. The view for players without lives leads to the team, and shows when
    // unlimited lives begin and end.
    Do("one", {"Inventory.Deplete Life", "Input.Press Lives", "Input.Press AskTeam", "View.Stack",
               "View.Texts ChatTabContent", "Teams.Chat", "Input.Press Close", "Input.Press Lives",
               "Items.Give LivesManager.UnlimitedLives 60", "View.Texts Timer", "Clock.Forward 60",
               "View.Texts FullLives"});
    EXPECT_GT(std::stoi("0" + Line("request ").substr(8)), 14000) << told;
    EXPECT_TRUE(told.contains("TeamView\nMainView\n")) << told;
    EXPECT_TRUE(told.contains("ChatTabContent/")) << "players ask for lives in the chat: " << told;
    EXPECT_TRUE(told.contains("Timer/Time: 00:"))
        << "the timer must show the unlimited lives: " << told;
    EXPECT_TRUE(told.contains("Your cups are full.")) << told;
}

TEST_F(TeamTalkGame, UnsentMessageIsRestoredInTheInputField) {
    Script script = join;
    const Script write{"Input.Press TeamButton", "Input.Press ChatTab", "Input.Press Message"};
    script.insert(script.end(), write.begin(), write.end());
    script.insert(script.end(), {"Service.Away on", "Input.Type Ahoy", "Input.Key Return", "Wait 1",
                                 "Input.Press Second", "Wait 1", "Service.Away off"});
    script.insert(script.end(), write.begin(), write.end());
    script.insert(script.end(), {"Input.Key Return", "Wait 1", "Teams.Chat"});
    Do("ada", script);
    EXPECT_TRUE(told.contains("\nsaid Ada: Ahoy\n")) << told;
}

TEST_F(TeamTalkGame, AShortChatShowsWhatIsNew) {
    Do("one", {"Level 57", "Player.Name Ada", "Inventory.Give Coin 500", "Teams.Found Owls",
               "Input.Press First", "Clock.Forward 120", "Input.Press TeamButton",
               "Input.Press ChatTab", "Wait 3", "Service.Say Ahoy", "Wait 12", "View.Texts"});
    EXPECT_TRUE(told.contains("Ahoy\n")) << told;
}

TEST_F(TeamTalkGame, MessagesCanBeSentReadAndReported) {
    const SharedService shared(folder);
    options.service = shared.address;
    Script script = join;
    script.insert(
        script.end(),
        {"Input.Press TeamButton", "Input.Press ChatTab", "Input.Press Message",
         "Input.Type \" Ahoy {0} <b> \"", "Input.Key Return", "Wait 1", "Input.Press Message",
         "Input.Type Unsent", "Input.Key Escape", "Input.Press Message", "Input.Type Half",
         "View.Close", "Input.Press TeamButton", "Input.Press ChatTab", "Input.Press Message",
         "Input.Type way", "Input.Key Return", "Wait 1", "Teams.Chat"});
    Do("ada", script);
    EXPECT_TRUE(told.contains("\nsaid Ada: Halfway\n")) << told;
    EXPECT_TRUE(told.contains("\nsaid Ada:  Ahoy {0} <b> \n")) << told;
    EXPECT_FALSE(told.contains("Unsent")) << told;
    Script other = join;
    other[1] = "Player.Name Ben";
    other.insert(other.end(), {"Input.Press TeamButton", "Wait 1", "Teams.Chat"});
    Do("ben", other);
    const auto lines = Split(told, '\n');
    const auto first = std::ranges::find_if(lines, [](std::string_view line) {
        return line.starts_with("said ") || line.starts_with("note ") || line.starts_with("asks ");
    });
    const auto ahoy = std::ranges::find(lines, "said Ada:  Ahoy {0} <b> ");
    ASSERT_NE(ahoy, lines.end()) << told;
    const std::string place = std::to_string(ahoy - first);
    Do("ben", {"Input.Press TeamButton", "Input.Press ChatTab", "Wait 1", "Input.Press " + place,
               "Input.Press Report", "Input.Press First", "Wait 3", "Teams.Chat"});
    EXPECT_FALSE(told.contains("Ahoy {0}")) << told;
    Do("ben", {"Teams.Chat"});
    EXPECT_FALSE(told.contains("Ahoy {0}")) << told;
}

TEST_F(TeamTalkGame, PeopleOfTheTownDoNotRepeatThemselves) {
    Script script = join;
    script.insert(script.end(), {"Clock.Forward 604800", "Teams.Chat"});
    Do("one", script);
    std::vector<std::string_view> said;
    for (const std::string_view line : Split(told, '\n'))
        if (line.starts_with("said ")) said.push_back(line.substr(line.find(':')));
    constexpr std::size_t inAWeek = 20;  // at least
    ASSERT_GT(said.size(), inAWeek) << told;
    const std::set<std::string_view> latest(said.end() - inAWeek, said.end());
    EXPECT_EQ(latest.size(), inAWeek) << told;
}

// A greeting is answered even if nobody is playing when it's written: the next member who plays
// reads it.
TEST_F(TeamTalkGame, AGreetingIsReturned) {
    Script script = join;
    script.insert(script.end(), {R"(Teams.Call SendChatMessage {"message":"Good morning!"})",
                                 "Clock.Forward 86400", "Teams.Chat"});
    Do("one", script);
    const auto text = FileSystem::ReadAllText(fileRoots.content + "/Service/talk.txt");
    const std::string_view known = *text;
    const std::size_t begins = known.find("\ngreeting\n") + 1;
    int returned = 0;
    for (const std::string_view row :
         Split(known.substr(begins, known.find("\nanswer\n") - begins), '\n'))
        returned += told.contains(": " + std::string(row.substr(0, row.find('|'))) + "\n");
    EXPECT_EQ(returned, 1) << told;
}

TEST_F(TeamTalkGame, RemovedPlayerIsToldAndCanFindAnotherTeam) {
    Script script = join;
    script.insert(script.end(),
                  {"Teams.Call RequestLives", "Input.Press TeamButton", "Input.Press ChatTab",
                   "Service.Expel", "Input.Press Message", "Input.Type Ahoy", "Input.Key Return",
                   "Wait 1", "View.Texts Words", "Input.Press First", "Wait 1", "Input.Press First",
                   "Input.Press JoinTab", "View.Stack", "Refused Service.Help"});
    Do("one", script);
    EXPECT_TRUE(told.contains("You're no longer part of this team.")) << told;
    EXPECT_TRUE(told.ends_with("TeamView\nMainView\nThe player has no team\n")) << told;
}

// Nobody touches the window while others do something.
TEST_F(TeamTalkGame, AnOpenWindowFollowsTheOthers) {
    const SharedService shared(folder);
    options.service = shared.address;
    Script script = join;
    script.insert(
        script.end(),
        {"Input.Press TeamButton", "Input.Press InboxTab", "Service.SendLife 1", "Wait 7",
         "View.Texts InboxTabContent", "Input.Press ChatTab", "Wait 7", "Service.Rename Zoe",
         R"(Teams.Call SendChatMessage {"message":"Two"})", "Wait 7", "BeginCase",
         "View.Texts ChatTabContent", "Teams.Chat", "BeginCase", "Service.Expel", "Wait 7",
         "View.Texts Words", "Input.Press First", "View.Texts TeamView"});
    Do("ada", script);
    EXPECT_TRUE(told.contains("has sent you a life")) << told;
    const std::string chat = told.substr(told.find(beginOfCase));
    EXPECT_TRUE(chat.contains("Said: You joined the team.")) << told;
    EXPECT_TRUE(chat.contains("note Zoe joined the team.")) << told;
    EXPECT_TRUE(told.contains("You're no longer in this team.")) << told;
    EXPECT_TRUE(told.contains("JoinTabButton")) << told;
}

TEST_F(TeamTalkGame, MessagesOfRemovedPlayersStay) {
    Do("one",
       {"Level 57", "Player.Name Ada", "Inventory.Give Coin 500", "Teams.Found Owls",
        "Input.Press First", "Clock.Forward 604800", "Teams.Chat", "Teams.Synchronize",
        "Teams.Remove person-1000100", "Input.Press First", "Restart", "BeginCase", "Teams.Chat"});
    const std::size_t later = told.find(beginOfCase);
    ASSERT_NE(later, told.npos) << told;
    int lines = 0;
    for (const std::string_view line : Split(std::string_view(told).substr(0, later), '\n'))
        if (line.starts_with("said ") && ++lines)
            EXPECT_NE(told.find(line, later), told.npos) << line << "\n" << told;
    EXPECT_GT(lines, 10) << told;
}

TEST_F(TeamTalkGame, TheWindowLeavesNothingBehind) {
    std::vector<std::pair<int, std::string>> counts;
    addCommands = [&counts](Commands& commands) {
        commands.Add("Count", "", [&counts] {
            counts.emplace_back(CountNodes(NodeTree::Current().Root()), StartedFibers());
        });
    };
    Script script = join;
    for (int i = 0; i < 4; ++i)
        script.insert(script.end(),
                      {"Input.Press TeamButton", "Input.Press ChatTab", "Input.Press InboxTab",
                       "Input.Press Close", "Wait 1", "Count"});
    Do("one", script);
    ASSERT_EQ(counts.size(), 4u) << told;
    EXPECT_EQ(counts.front(), counts.back());
}
