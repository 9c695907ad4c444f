// Each win leads Quenby along the quay, and no present is lost or paid twice.
#include "engine/files/child_process.h"
#include "engine/motion/figure.h"
#include "game_run.h"
#include "social/challenges/rush/view/LevelRushLives.h"

#include <algorithm>

namespace {
constexpr auto printRun = "LevelRush.Print", beginRun = "Service.Begin level-rush-2 86400",
               printOwned = "Items.Print", firstStreet = "Levels.Visit won won won:home";

// The end of the text, from the last line that begins like this.
std::string LastOf(const std::string& told, std::string_view line) {
    const std::size_t at = told.rfind(line);
    return at == told.npos ? told : told.substr(at);
}
}  // namespace

TEST_F(GameTest, MailRunStartsAfterALevelAndCountsWins) {
    const std::string told = RunCommands(
        {"Level 38", beginRun, printRun, "Levels.Visit won:home", "View.Stack", "Input.Press Go",
         "Levels.Visit won won won won lost lost:home", printRun, "View.Texts",
         "Input.Press LevelRush", "Input.Press Claim1", "Wait 3", "Input.Press Close",
         "Levels.Visit lost", "Wait 9", "View.Stack", "Input.Press Close", printRun});
    EXPECT_TRUE(told.contains("run none\n")) << told;
    EXPECT_TRUE(told.contains("LevelRushIntroView\nMainView\n")) << told;
    EXPECT_TRUE(
        told.contains("tier 2 of 3\nwon 1 of 5\nattempts 1 of 3\nstage 4\n"
                      "reward 1 claimable\nreward 2 locked\nreward 3 locked\n"))
        << told;
    EXPECT_TRUE(told.contains("LevelRush/Round/Badge/Label: 1\n"))
        << "a present must be waiting: " << told;
    EXPECT_TRUE(told.contains("LevelRushProgressView\nMainView\n"))
        << "the view must show how Quenby is led home: " << told;
    EXPECT_TRUE(
        told.contains("tier 2 of 3\nwon 0 of 5\nattempts 3 of 3\nstage 3\n"
                      "reward 1 claimed\n"))
        << told;
}

// Everything is paid in one view, however the run ends. The next run starts from the beginning.
TEST_F(GameTest, EndOfTheMailRunPaysUnclaimedPresents) {
    const std::string off = R"(Service.Configure LevelRush {"FeatureEnabled": false})";
    for (const std::string& end : {std::string("Clock.Forward 86500"), off}) {
        options.dataFolder = folder / std::to_string(end.size());
        const std::string told = RunCommands({"Level 39",
                                              beginRun,
                                              "LevelRush.TryActivate",
                                              firstStreet,
                                              "Input.Press Go",
                                              end,
                                              home,
                                              "View.Stack",
                                              "View.Texts",
                                              "Input.Press TapArea",
                                              "Wait 4",
                                              printRun,
                                              printOwned,
                                              home,
                                              "Wait 1",
                                              "View.Stack",
                                              "Service.Configure LevelRush",
                                              beginRun,
                                              home,
                                              printRun});
        EXPECT_TRUE(told.contains("RewardView\nMainView\n")) << told;
        EXPECT_TRUE(told.contains("Here are your unclaimed rewards!")) << told;
        EXPECT_TRUE(told.contains("run none\n")) << told;
        EXPECT_TRUE(told.contains("Inventory.Coin 110\n")) << told;
        EXPECT_TRUE(LastOf(told, "run level-rush").contains("stage 0\nreward 1 locked\n")) << told;
    }
}

// The player reads how it works, and stays on the quay until time is up.
TEST_F(GameTest, MailRunThatEndsInViewPaysUnclaimedPresents) {
    const std::string told = RunCommands({"Level 39",
                                          beginRun,
                                          "LevelRush.TryActivate",
                                          firstStreet,
                                          "Input.Press Go",
                                          printOwned,
                                          "Input.Press LevelRush",
                                          "Wait 4",
                                          "Input.Press Info",
                                          "View.Stack",
                                          "Input.Press Close",
                                          "Clock.Forward 86500",
                                          "Wait 1",
                                          "Input.Press ClaimAll",
                                          "Wait 1",
                                          "View.Stack",
                                          "Input.Press TapArea",
                                          "Wait 4",
                                          printRun,
                                          printOwned});
    EXPECT_TRUE(told.contains("LevelRushInfoView\nLevelRushProgressView\n")) << told;
    EXPECT_TRUE(told.contains("RewardView\nLevelRushProgressView\n")) << told;
    EXPECT_TRUE(told.contains("reward 1 claimed\n")) << told;
    EXPECT_TRUE(told.contains("Inventory.Coin 60\n")) << told;
    EXPECT_TRUE(LastOf(told, "run level-rush").contains("Inventory.Coin 110\n")) << told;
}

TEST_F(GameTest, AGivenUpLevelCostsOneOfThreeBiscuits) {
    int biscuitsLeft = 0;
    addCommands = [&](Commands& commands) {
        commands.Add("CountBiscuits", "", [&] {
            const Node& costs = *NodeTree::Current().Root().FindNodes("AbandonLevelView").at(0);
            biscuitsLeft = costs.FindBelow<LevelRushLives>()->NumberOfLives();
        });
    };
    const std::string told = RunCommands(
        {"Level 39", beginRun, "LevelRush.TryActivate", "Levels.Play", "Input.Press Pause",
         "Input.Press GiveUp", "Wait 3", "CountBiscuits", "Input.Press Abandon", printRun});
    EXPECT_EQ(biscuitsLeft, 2);
    EXPECT_TRUE(told.contains("attempts 2 of 3\n")) << told;
}

// The game is killed in the frame of the claim, or later.
TEST_F(GameTest, MailRunPresentIsClaimedWhollyOrNotAtAll) {
    const struct {
        int tier, frames;
        const char* present;
    } cases[] = {{1, 0, "Coin 50\n"}, {2, 60, "BoosterRocket 1\n"}};
    RunCommands({"Level 39", beginRun, "LevelRush.TryActivate", "LevelRush.SetTier 4"});
    for (const auto& one : cases) {
        const std::string tier = std::to_string(one.tier), claim = "LevelRush.Claim " + tier;
        addCommands = [&](Commands& commands) {
            commands.Add("ClaimAndDie", "", [&] {
                std::ignore = commands.Run(claim);
                return KillAfter(one.frames);
            });
        };
        options.commands = {"ClaimAndDie"};
        EXPECT_EQ(RunInChild([&] { Play(); }), -SIGKILL);
        const std::string told = RunCommands({printRun, printOwned});
        EXPECT_EQ(told.contains(one.present), told.contains("reward " + tier + " claimed")) << told;
    }
}

// Quenby is still on his way to the box, and arrives all the same.
TEST_F(GameTest, ALetterBoxThatIsOpenedDuringTheRideStaysEmpty) {
    bool isEmpty = false;
    std::vector<float> places;  // of the number of wins on the bar
    addCommands = [&](Commands& commands) {
        commands.Add("LookInside", "", [&] {
            const Node* const box = NodeTree::Current().Root().FindNodes("Claim1/Letters").at(0);
            isEmpty = box->Find<Figure>()->Current(0)->IsOver();  // a full box never stops moving
            const Node* const here = NodeTree::Current().Root().FindNodes("Bar/Here").at(0);
            places.push_back(here->WorldPosition().x - here->Parent()->WorldPosition().x);
        });
    };
    const std::string told =
        RunCommands({"Level 39", beginRun, "LevelRush.TryActivate", firstStreet, "Input.Press Go",
                     "Input.Press LevelRush", "Wait 0.8", "Input.Press Claim1", "Wait 5", printRun,
                     "LookInside", "Input.Press Close", "Input.Press LevelRush", "LookInside"});
    EXPECT_TRUE(told.contains("reward 1 claimed\n")) << told;
    EXPECT_TRUE(isEmpty);
    ASSERT_EQ(places.size(), 2u);
    EXPECT_NEAR(places[0], places[1], 1);
}

// Each box only comes into view when the track has gone on to it.
TEST_F(GameTest, TheMailRunLeadsFromBoxToBoxWithoutAPause) {
    const std::string told =
        RunCommands({"Level 39", beginRun, "LevelRush.TryActivate", home, "Input.Press Go",
                     "LevelRush.SetTier 4", "Input.Press LevelRush", "Input.Press Claim1", "Wait 3",
                     "Input.Press Claim2", "Wait 3.5", "Input.Press Claim3", printRun});
    EXPECT_TRUE(told.contains("reward 1 claimed\nreward 2 claimed\nreward 3 claimed\n")) << told;
}

TEST_F(GameTest, TheTrackOfTheMailRunLeavesNothingBehind) {
    std::vector<int> counted;
    addCommands = [&](Commands& commands) {
        commands.Add("Count", "", [&] {
            counted.push_back(CountNodes(NodeTree::Current().Root()));
            const std::string fibers = StartedFibers();
            counted.push_back(int(std::ranges::count(fibers, '\n')));
        });
    };
    std::vector<std::string> commands{"Level 39", beginRun,         "LevelRush.TryActivate",
                                      home,       "Input.Press Go", "Wait 1"};
    for (int i = 0; i < 12; ++i) {
        if (i == 2) commands.insert(commands.end(), {"Wait 1", "Count"});
        commands.insert(commands.end(), {"Input.Press LevelRush", "Input.Press Close"});
    }
    commands.insert(commands.end(), {"Wait 1", "Count"});
    RunCommands(std::move(commands));
    ASSERT_EQ(counted.size(), 4);
    EXPECT_EQ(counted[0], counted[2]);
    EXPECT_EQ(counted[1], counted[3]);
}
