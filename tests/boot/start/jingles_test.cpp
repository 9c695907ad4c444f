#include "game_run.h"

// The jingles of endings and rewards, in the order in which they were played.
static std::string JinglesIn(const std::string& log) {
    std::string heard;
    for (const std::string_view line : Split(log, '\n'))
        for (const std::string_view jingle : {"board/lose", "board/win", "rewards/shown"})
            if (line.ends_with(jingle)) heard += std::string(jingle) + ' ';
    return heard;
}

using Jingles = GameTest;

TEST_F(Jingles, AreHeardOncePerEndAndPresent) {
    const struct {
        std::vector<std::string> commands;
        const char* heard;
    } cases[] = {
        {{"Inventory.Give Coin 10000", "Levels.Play", "Levels.Lose", "Input.Press Buttons/Continue",
          "Wait 3", "Levels.Lose", "Input.Press GoHome", "Wait 1"},
         "board/lose board/lose "},
        {{"Levels.Play", "Levels.Win", "Wait 3", "Input.Press Skip", "Wait 3"},
         "board/win rewards/shown "},
        {{"Minigames.Play TripleMatch 2", "Minigames.Win", "Wait 2"}, "board/win "},
        {{"Minigames.Play TripleMatch 2", "Minigames.Lose", "Wait 2"}, "board/lose "},
        {{"Nightmares.Dream Fuse", "Levels.Play", "Levels.Lose", "Wait 2"}, "board/lose "},
        {{"Nightmares.Dream Fuse", "Levels.Play", "Levels.Win", "Input.Press Rescue", "Wait 6"},
         "board/win rewards/shown "},
        {{"Shop.Open 900", "Shop.Buy coins2", "Input.Press Pay", "Wait 3"}, "rewards/shown "},
        {{"Rewards.Give Float Pink Inventory.Coin 30 Inventory.BoosterBomb 1", "Wait 1"},
         "rewards/shown "},
    };
    std::vector<std::vector<std::string>> commands;
    for (const auto& one : cases) {
        commands.push_back({"Sound.Log on"});
        commands.back().insert(commands.back().end(), one.commands.begin(), one.commands.end());
    }
    const std::vector<std::string> told = RunCases(commands);
    for (std::size_t i = 0; i < std::size(cases); ++i)
        EXPECT_EQ(JinglesIn(told[i]), cases[i].heard) << told[i];
}
