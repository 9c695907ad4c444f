#include "foundation/files/file_system.h"
#include "game_run.h"

using MinigamesTest = GameTest;

namespace {
bool Has(const std::string& text, const char* part) { return text.find(part) != text.npos; }
}  // namespace

// As a hand does it, from the main screen and back.
TEST_F(MinigamesTest, PinsArePulledFromTheMainScreenOn) {
    const auto told = TellEach({
        {"Input.Press Minigames", "Input.Press PullThePin", "Input.Press Start", "Pins.Pull plug",
         "Pins.Print", "Minigames.Print", "Input.Press Continue", "View.Texts", "Input.Key Escape",
         "Input.Key Escape", "MainFlow.Print"},
        {"Input.Press Minigames", "Input.Press PullThePin", "Input.Press Start", "Pins.Pull top",
         "Input.Press Retry", "Pins.Print", "Input.Press Restart", "Pins.Pull slide",
         "Pins.Pull top", "Input.Press Continue", "Input.Press Close",
         "Minigames.GetLevel PullThePin"},
        {"Minigames.Play PullThePin 4", "Input.Press Quit", "MainFlow.Print",
         "Minigames.GetLevel PullThePin"},
        {"Configuration.Set MinigamesLevelRequirements {\"MinigameRequirements\": [{\"gameId\": "
         "\"PullThePin\", \"MainProgressionRequirements\": [{\"MinigameLevelNumber\": 3, "
         "\"MainProgressionToReach\": 5}]}]}",
         "Input.Press Minigames", "Input.Press PullThePin", "Input.Press Start", "View.Texts",
         "Input.Press Play", "Levels.Attempt"},
    });
    EXPECT_TRUE(Has(told[0], "state won\nin 3 of 3\npin plug pulled\nleft Coal 0\n")) << told[0];
    EXPECT_TRUE(Has(told[0], "PullThePin 2 10 here\n")) << "a win counts before the player goes on";
    EXPECT_TRUE(Has(told[0], "Level: Level 2\n")) << told[0];
    EXPECT_TRUE(Has(told[0], "screen mine\ninput on\n")) << told[0];
    EXPECT_TRUE(Has(told[1], "state playing\nin 0 of 3\npin slide in\npin top in\n")) << told[1];
    EXPECT_TRUE(Has(told[1], "current level:3\n")) << told[1];
    EXPECT_TRUE(Has(told[2], "screen mine\n") && Has(told[2], "current level:3\n")) << told[2];
    EXPECT_TRUE(Has(told[3], "Reach level 5 to unlock more 3D levels\n")) << told[3];
    EXPECT_TRUE(Has(told[3], "number 1\nboard on\n")) << told[3];
}

TEST_F(MinigamesTest, WhatCantBePlayedIsRefusedWithASentence) {
    const std::string level = folder / "level.json", wide = folder / "wide.json";
    (void)FileSystem::WriteAllBytes(
        level,
        "{\n  coal: [{ at: [0, 0] }],\n  lesson: \"nobody\",\n  stoves: [{ at: [0, -6] }] }");
    (void)FileSystem::WriteAllBytes(
        wide,
        "{ pins: { far: [0, 0, 19, 0] }, coal: [{ at: [0, 1] }], stoves: [{ at: [0, -6] }] }");
    EXPECT_EQ(
        Refusals({"Minigames.Play Chess", "Minigames.Play PullThePin 11",
                  "Minigames.GetLevel Chess", "Minigames.Win", "Pins.Print", "Pins.Pull top",
                  "Pins.Load " + level, "Pins.Load " + wide, "Pins.Pull far",
                  "Minigames.Play PullThePin", "Input.Press Quit", "Levels.Play",
                  "Minigames.Play PullThePin"}),
        "No minigame with id Chess found\n"
        "PullThePin has the levels 1 to 10\n"
        "No minigame with id Chess found\n"
        "No level of a minigame is being played\n"
        "No level with pins has been played yet\n"
        "No level with pins is being played\n" +
            level +
            ", line 1, column 1: the lesson points at the pin \"nobody\", which isn't there\n" +
            "\"Pins.Load " + wide + "\" was carried out\nThe pin \"far\" can't be reached\n" +
            "Only the main screen leads to the minigames: close what is open\n"
            "\"Input.Press Quit\" was carried out\n"
            "\"Levels.Play\" was carried out\n"
            "Only the main screen leads to the minigames: close what is open\n");
}

TEST_F(MinigamesTest, ManyVisitsLeaveNothingBehind) {
    std::vector<std::string> seen;
    addCommands = [&](Commands& commands) {
        commands.Add("Remember", "", [&] {
            seen.push_back(std::to_string(CountNodes(NodeTree::Current().Root())) + "\n" +
                           StartedFibers());
        });
    };
    std::vector<std::string> commands;
    for (int i = 0; i < 12; ++i) {
        commands.insert(commands.end(), {"Minigames.Play PullThePin 2", "Pins.Pull top",
                                         "Input.Press Retry", "Input.Press Quit", "Wait 2"});
        if (i == 4 || i == 11) commands.emplace_back("Remember");
    }
    Tell(commands);
    ASSERT_EQ(seen.size(), 2u);
    EXPECT_EQ(seen[0], seen[1]);
}
