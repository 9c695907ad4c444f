#include "game_run.h"

// The accessory stays on after other scenes, and after the program was restarted.
TEST_F(GameTest, AnAccessoryIsPutOnFromTheListOfTasksAndStays) {
    const std::string chosen =
        RunCommands({"Tasks.Jump opening", "Accessory.SetAmountForAll 1", "Input.Press TaskButton",
                     "Wait 4", "Input.Press Scarf/Card", "Wait 1",
                     "Customization.Pick harbour-scarf", "Input.Press Accept", "Wait 1",
                     "Characters.Print Wrenna", "Customization.Offer WrennaScarf"});
    EXPECT_NE(chosen.find("carries harbour-scarf\n"), chosen.npos) << chosen;
    EXPECT_NE(chosen.find("harbour-scarf 0 chosen applied\n"), chosen.npos) << chosen;

    const std::string later = RunCommands(
        {"Characters.Print Wrenna", "Episodes.Flow Wardrobe", "Wait 1", "Characters.Print Wrenna",
         "Customization.Set WrennaScarf", "Look", "Characters.Print Wrenna"});
    std::size_t worn = 0;
    for (std::size_t at = 0; (at = later.find("harbour-scarf", at)) != later.npos; ++at) ++worn;
    EXPECT_EQ(worn, 2u) << later;
}

TEST_F(GameTest, CharactersWearOnePairOfGlasses) {
    const std::string told =
        RunCommands({"View.Show Gallery/Stage", "Characters.Place Brenwyn",
                     "Customization.Set BrenwynGlasses round-glasses", "Characters.Remove Brenwyn",
                     "Characters.Place Brenwyn", "Characters.Print Brenwyn"});
    EXPECT_NE(told.find("carries round-glasses\n"), told.npos) << told;
    EXPECT_EQ(told.find("people/glasses"), told.npos) << told;
}

TEST_F(GameTest, CharactersWithAccessoriesLeaveNothingBehind) {
    std::vector<std::pair<int, std::string>> counts;  // of nodes and fibers
    addCommands = [&counts](Commands& commands) {
        commands.Add("Count", "", [&counts] {
            counts.emplace_back(CountNodes(NodeTree::Current().Root()), StartedFibers());
        });
    };
    std::vector<std::string> commands{"View.Show Gallery/Stage"};
    for (int i = 0; i < 100; ++i) {
        commands.insert(commands.end(), {"Characters.Place Hobbe",
                                         i % 2 ? "Customization.Set HobbeScarf harbour-scarf"
                                               : "Customization.Set HobbeScarf",
                                         "Customization.Set HobbeGlasses round-glasses",
                                         i % 2 ? "Customization.Set HobbeLips rosehip-lips"
                                               : "Customization.Set HobbeLips blackberry-lips",
                                         "Customization.Set HobbeHairColor hair-sea"});
        if (i == 1 || i == 99) commands.insert(commands.end(), {"Wait 1", "Count"});
        commands.push_back("Characters.Remove Hobbe");
    }
    RunCommands(commands);
    ASSERT_EQ(counts.size(), 2u);
    EXPECT_EQ(counts[0], counts[1]);
}
