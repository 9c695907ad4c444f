// Teams as players have them: founded for coins, joined by others, and lost again.
#include "game_run.h"
#include "shared_service.h"

namespace {
struct TeamsGame : GameTest {
    using Script = std::vector<std::string>;

    // What the run told, from the team on.
    std::string Do(Script commands) {
        commands.insert(commands.end(), {"Teams.Print", "Player.Print"});
        told = Tell(std::move(commands));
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

TeamsGame::Script operator+(TeamsGame::Script a, const TeamsGame::Script& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}
}  // namespace

TEST_F(TeamsGame, CostCoinsExactlyIfThereIsOne) {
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
    };
    for (const auto& [name, meanwhile, answers, then, afterwards] : cases) {
        options.dataFolder = folder / name;
        EXPECT_EQ(State(ready + Script{meanwhile} + found + answers), then) << name << "\n" << told;
        EXPECT_EQ(State({"Teams.Synchronize"}), afterwards) << name << "\n" << told;
    }
}

TEST_F(TeamsGame, AreSharedByTheirMembers) {
    const SharedService shared(folder);
    options.service = shared.withToken;
    State(ready + Script{"Teams.Found Owls", "Input.Press First"});
    const std::string owls = After("team "), id = owls.substr(0, owls.find(' '));

    options.dataFolder = folder / "other";
    EXPECT_EQ(State(ready + Script{"Player.Name Ben", "Teams.Join " + id}),
              "Owls 2 members 900 coins")
        << told;
    const std::string ben = After("member 56 member "), benId = ben.substr(0, ben.find(' '));
    options.dataFolder = folder / "data";
    EXPECT_EQ(State({"Teams.Synchronize", "Teams.Remove " + benId, "Input.Press First",
                     "Teams.Synchronize"}),
              "Owls 1 members 400 coins")
        << told;
    options.dataFolder = folder / "other";
    EXPECT_EQ(State({"Teams.Synchronize"}), "none 900 coins") << told;
}

TEST_F(TeamsGame, AreFoundedFoundAndLeftInTheirWindow) {
    // Players are told of teams once, and led there, too.
    const Script open{"Input.Press TeamButton"},
        found{"Input.Press CreateTab", "Input.Press Name", "Input.Type Gulls",
              "Input.Press Banner",    "Input.Press owl",  "Input.Press Confirm",
              "Input.Press Found",     "Input.Press First"};
    EXPECT_EQ(State(ready + open + found), "Gulls 1 members 400 coins") << told;
    EXPECT_EQ(After("banner "), "owl");
    EXPECT_EQ(State(Script{"Service.Calendar on", "FullScreenManager.ChangeToSameScreen",
                           "Input.Press Continue", "Input.Press AboutTeam", "Input.Press Edit",
                           "Input.Press Type/More", "Input.Press Save", "Input.Press Panel/Close"}),
              "Gulls 1 members 400 coins")
        << told;
    EXPECT_EQ(After("type "), "closed");
    const Script leave{"Input.Press AboutTeam", "Input.Press Leave", "Input.Press Yes"};
    EXPECT_EQ(State(open + leave + Script{"Input.Press 0/Join", "View.Stack"}).substr(0, 12),
              "Early Bakers")
        << told;
    // Whoever gives up on the connection stands on the main screen.
    const std::string after =
        Do(open + Script{"Input.Press AboutTeam", "Service.Away on", "Input.Press Leave",
                         "Input.Press Yes", "Input.Press Second", "View.Stack"});
    EXPECT_TRUE(after.contains("\nMainView\n") || after.starts_with("MainView\n")) << after;
    EXPECT_FALSE(after.contains("TeamView")) << after;
}
