// What the members of a team say, ask for and give, in the game and on its service.
#include "game_run.h"
#include "shared_service.h"

#include <set>

namespace {
struct TeamTalkGame : GameTest {
    using Script = std::vector<std::string>;

    std::string Do(const std::string& player, Script commands) {
        options.dataFolder = folder / player;
        return told = Tell(std::move(commands));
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

TEST_F(TeamTalkGame, HelpIsThankedForOnce) {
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
                   "Input.Press Request", "Input.Press Answer/Request",
                   "Service.Help 4", "Input.Press InboxTab", "Input.Press 0/Claim", "Wait 3",
                   "Lives.Print", "Teams.Inbox", "Teams.Chat"});
    Do("one", script);
    EXPECT_TRUE(told.contains("lives 1\n")) << "there was room for three: " << told;
    EXPECT_TRUE(told.contains("asks 4/5 ")) << told;
    EXPECT_GT(std::stoi("0" + Line("request ").substr(8)), 14000) << told;
    // The wait is the service's: no clock of the machine makes it shorter, or longer than a whole.
    Do("one", {"Input.Press TeamButton", "Teams.Chat"});
    EXPECT_GT(std::stoi("0" + Line("request ").substr(8)), 14000) << told;
}

TEST_F(TeamTalkGame, ALineIsWrittenReadAndReported) {
    const SharedService shared(folder);
    options.service = shared.withToken;
    Script script = join;
    script.insert(script.end(), {"Input.Press TeamButton", "Input.Press Message",
                                 "Input.Type \" Ahoy {0} <b> \"", "Input.Key Return", "Wait 1",
                                 "Input.Press Message", "Input.Type Unsent", "Input.Key Escape",
                                 "Teams.Chat"});
    Do("ada", script);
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
    Do("ben", {"Input.Press TeamButton", "Wait 1", "Input.Press " + place,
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
