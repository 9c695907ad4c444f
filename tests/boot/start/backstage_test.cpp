// People of the story in views, and the visit backstage.
#include "game_run.h"

static int CountOf(std::string_view text, std::string_view part) {
    int count = 0;
    for (std::size_t at = 0; (at = text.find(part, at)) != text.npos; at += part.size()) ++count;
    return count;
}

TEST_F(GameTest, BackstageExplainsWhichCharactersAreLocked) {
    const auto with = [](const std::string& config) {
        return std::vector{"Configuration.Set BackStage " + config, std::string("BackStage.Print")};
    };
    const std::string somebody = R"({"CharacterUnlockRequirements": [{"Name": "wrenna", )";
    const std::vector<std::string> told = RunCases({
        {"Level 32", "BackStage.Print", "Input.Press BackStageButton", "View.Texts"},
        {"Level 33", "BackStage.Print", "Input.Press BackStageButton", "Input.Press Brenwyn",
         "View.Texts"},
        with(R"({"FeatureEnabled": false})"),
        with(R"({"FeatureEnabled": true, "UnlocksAtLevel": 40, "EpisodeRequired": 1})"),
        with(R"({"UnlocksAtLevel": 0, "EpisodeRequired": 99})"),
        with(somebody + R"("UnlocksAtLevel": 33}]})"),
        with(somebody + R"("UnlocksAtLevel": 33, "EpisodeRequired": 1}]})"),
        with(somebody + R"("IsComingSoon": true}]})"),
    });
    const std::pair<std::size_t, std::string> lines[] = {
        {0, "backstage locked Complete level 32 to unlock Backstage."},
        {0,
         "MainView/Safe/Ways/BackStageButton/Hint/Bubble/Sheet/Why: Complete level 32 to unlock "
         "Backstage."},
        {1, "backstage open"},
        {1,
         "BackStageMainView/Safe/People/Brenwyn/Hint/Bubble/Sheet/Why: Complete Wrenna's story "
         "to unlock Brenwyn."},
        {1, "Solenne locked Complete level 40 to unlock Solenne."},
        {1, "Brenwyn locked Complete Wrenna's story to unlock Brenwyn."},
        {1, "Marlet locked Complete level 60 to unlock Marlet."},
        {2, "backstage soon Backstage is coming soon!   Come back later"},
        {3, "backstage locked Complete level 40 and Wrenna's story to unlock Backstage."},
        {4, "backstage soon Backstage is coming soon!   Come back later"},
        {5, "Wrenna locked Complete level 33 to unlock Wrenna."},
        {5, "Hobbe soon Hobbe is coming soon!   Come back later"},
        {6, "Wrenna locked Complete level 33 and Wrenna's story to unlock Wrenna."},
        {7, "Wrenna soon Wrenna is coming soon!   Come back later"},
    };
    for (const auto& [at, line] : lines)
        EXPECT_NE(("\n" + told[at]).find("\n" + line + "\n"), std::string::npos) << line << "\n"
                                                                                 << told[at];
}

// While Hobbe is being dressed, nobody else is next to him. He keeps what he was given there, and
// afterwards everybody is back in their own place.
TEST_F(GameTest, CharactersCanBeDressedBackstage) {
    const std::string visit = "Input.Press BackStageButton", stage = "Cutscene.Stage";
    const std::string print = "Customization.Print";
    const std::vector<std::string> told = RunCases({
        {"Items.Give Accessories.button-brooch 1", stage},
        {"Level 41", visit, "Input.Press HobbeInPerson", "Customization.Pick hobbe-oilskin", stage,
         "Input.Press Accept", stage, "Input.Press Back", stage},
        {visit, "Input.Press Quenby", "Input.Press Hobbe", "Customization.Pick hobbe-jersey"},
        {visit, print, "Input.Press Back", stage},
    });
    EXPECT_EQ(CountOf(told[1], "person "), 1 + 6 + 1) << told[1];
    EXPECT_TRUE(told[1].ends_with(told[0])) << told[0] << told[1];
    EXPECT_NE(told[3].find("HobbeTorso hobbe-oilskin"), std::string::npos)
        << "what he only tried on stayed\n"
        << told[3];
    EXPECT_NE(told[3].find("SolenneTorso solenne-apron solenne-apron "), std::string::npos)
        << "what she wears at first can't be chosen, so it isn't marked\n"
        << told[3];
    EXPECT_TRUE(told[3].ends_with(told[0])) << told[3];
}

// In the opening, Solenne wears what was sewn for her, and afterwards what the player chose.
TEST_F(GameTest, ScenesDontChangeThePlayersChoiceOfClothes) {
    const std::string visit = "Input.Press BackStageButton";
    const std::vector<std::string> told = RunCases({
        {"Level 60", "Tasks.Jump opening", visit, "Input.Press Solenne",
         "Customization.Pick solenne-smock", "Input.Press Accept", "Input.Press Back",
         "Cutscene.Begin Wrenna/opening", "Cutscene.Skip", visit, "Customization.Print"},
    });
    EXPECT_NE(told[0].find("SolenneTorso solenne-smock"), std::string::npos) << told[0];
}

TEST_F(GameTest, ViewsShowPeopleWithoutChangingTheStage) {
    const std::string print = "Widgets.Print", show = "View.Show Gallery/Theatre";
    const std::vector<std::string> told = RunCases({
        {"Cutscene.Stage", "Characters.Print Wrenna", show, "Wait 1", print,
         "Customization.Set WrennaHair wrenna-curls", "View.Close", "Wait 1", print,
         "Cutscene.Stage", "Characters.Print Wrenna"},
    });
    const std::vector<std::string> lines = {"Welcome/Scene 1 100,0,0 ", "Thread/Scene 2 200,0,0 ",
                                            "Quenby/Person 5 0,-100,0 ",
                                            "Wrenna/Person 6 0,-200,0 "};
    for (const std::string& line : lines) EXPECT_EQ(CountOf(told[0], line), 1) << line << told[0];
    EXPECT_EQ(CountOf(told[0], " shown\n"), 4) << told[0];
}

TEST_F(GameTest, ViewsWithPeopleLeaveNothingBehind) {
    std::vector<std::string> seen;
    addCommands = [&seen](Commands& commands) {
        commands.Add("Count", "", [&seen] {
            seen.push_back(std::to_string(CountNodes(NodeTree::Current().Root())) + "\n" +
                           StartedFibers());
        });
    };
    std::vector<std::string> commands = {"Level 41"};
    for (int i = 0; i < 4; ++i)
        for (const char* const command :
             {"View.Show Gallery/Theatre", "Wait 0.5", "View.Close", "Wait 1",
              "Input.Press StashButton", "Input.Press Close", "Input.Press BackStageButton",
              "Input.Press Back", "Wait 2", "Count"})
            commands.emplace_back(command);
    const std::string told = RunCommands(commands);
    ASSERT_EQ(seen.size(), 4) << told;
    EXPECT_EQ(seen[1], seen[3]) << told;
}
