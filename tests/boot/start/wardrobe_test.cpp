#include "game_run.h"
#include "story/episodes/EpisodeFlowButton.h"

TEST_F(GameTest, GalleryRestoresTheCharactersClothes) {
    const std::string told =
        RunCommands({"Customization.Set WrennaScarf harbour-scarf", "View.Show Gallery/Wardrobe",
                     "Wait 1", "Input.Press Accessory", "Wait 1", "Characters.Print Wrenna",
                     "View.Close", "Wait 1", "Characters.Print Wrenna"});
    const std::size_t tried = told.find("carries round-glasses\n");
    EXPECT_NE(tried, told.npos) << told;
    EXPECT_NE(told.find("carries harbour-scarf\n", tried), told.npos) << told;
    EXPECT_EQ(told.find("round-glasses", tried + 15), told.npos) << told;
}

TEST_F(GameTest, ItemsToWearAreOwnedInAmounts) {
    const std::vector<std::string> given = {"Items.Give HairColours.hair-plum 2",
                                            "HairColour.SetAmount -1 7",
                                            "HairColour.SetAmount 99 7",
                                            "Makeup.SetAmountForAll 4",
                                            "View.Show Gallery/Stage",
                                            "Characters.Place Solenne 0 0 180",
                                            "Customization.Offer SolenneHairColor",
                                            "Customization.Offer SolenneLips",
                                            "Items.Print"};
    const std::string told = RunCommands(given);
    for (const char* const line :
         {"Character hair-silver 0 preferred\n", "Inventory hair-plum 2 new\n",
          "Character - - chosen\n", "Inventory rosehip-lips 4", "\nHairColours.hair-plum 2\n"})
        EXPECT_NE(told.find(line), told.npos) << line << told;
    EXPECT_EQ(told.find(" 7"), told.npos) << told;
    for (const char* const refused : {"HairColours.hair-green 1", "HairColours.hair-plum -1"})
        EXPECT_NE(RunCommands({Format("Items.Give {0}", refused)}, 1).find("wasn't taken"),
                  told.npos);
}

TEST_F(GameTest, NewItemsAreMarkedOnTheMap) {
    const std::string told = RunCommands(
        {"Tasks.Jump opening", "Items.Give HairColours.hair-plum 1", "Wait 1", "View.Texts",
         "Input.Press Places/Salon", "Input.Press Cancel", "Wait 2", "View.Stack", "View.Texts"});
    const std::size_t mark = told.find("Places/Salon/Open/New/Mark/Label: !");
    EXPECT_NE(mark, told.npos) << told;
    EXPECT_EQ(told.find("Places/Salon/Open/New/Mark", mark + 1), told.npos) << told;
    EXPECT_NE(told.find("\nMainView\n", mark), told.npos)
        << "the player must be back on the main screen: " << told;
}

TEST_F(GameTest, ClothesAreBoughtWhereTheyAreTriedOn) {
    addCommands = [](Commands& commands) {
        commands.Add("ClickTwice", "Presses twice at once", {{"name"}}, [](std::string name) {
            Node& node = *NodeTree::Current().Root().FindNodes(name).at(0);
            for (int i = 0; i < 2; ++i) node.Find<IEpisodeFlowButton>()->Clicked.Raise();
        });
    };
    const std::string told = RunCommands(
        {"Tasks.Jump opening", "Items.Give Inventory.Coin 1000", "ClickTwice Places/Interior",
         "View.Stack", "Input.Press InteriorView/Safe/Back", "Wait 1",
         "Input.Press Places/Wardrobe", "Input.Press Main/Groups/Shop/Buttons/0",
         "Input.Press Accept", "Input.Press Buy", "Wait 2", "View.Stack", "Customization.Print",
         "Items.Print"});
    EXPECT_TRUE(told.starts_with("InteriorView\nMainView\n")) << told;
    for (const char* const line : {"\nMainView\n", "\nWrennaTorso wrenna-gala ",
                                   "\nInventory.Coin 400\n", "\nOutfits.wrenna-gala 1\n"})
        EXPECT_NE(told.find(line), told.npos) << line << told;
}

TEST_F(GameTest, BoughtClothesHaveNoPriceEvenIfTheirFabricIsntBought) {
    const std::string told = RunCommands(
        {"Tasks.Jump opening", "Items.Give Inventory.Coin 1000", "Customization.Choose seat-fabric",
         "Customization.Pick fabric-dots", "Input.Press Accept", "Episodes.Flow Wardrobe",
         "Customization.Pick wrenna-gala", "Customization.Pick fabric-dots", "Input.Press Accept",
         "Input.Press Buy", "Input.Press NotNow", "View.Texts"});
    EXPECT_NE(told.find("That one"), told.npos) << told;
    EXPECT_EQ(told.find("600"), told.npos) << told;
}

// Makeup is in the salon as soon as a scene has let the player choose some.
TEST_F(GameTest, ThePlayerFindsMakeupInTheSalon) {
    const std::string told = RunCommands({"Tasks.Jump outfit",
                                          "Cutscene.Begin Wrenna/outfit",
                                          "Cutscene.Skip",
                                          "Customization.Pick wrenna-smock",
                                          "Input.Press Accept",
                                          "Wait 5",
                                          "Customization.Pick rosehip-lips",
                                          "Input.Press Accept",
                                          "Wait 5",
                                          "Customization.Pick seafoam-eyes",
                                          "Input.Press Accept",
                                          "Wait 5",
                                          "Cutscene.Skip",
                                          "Makeup.SetAmountForAll 1",
                                          "Episodes.Flow Salon",
                                          "Wait 2",
                                          "Input.Press \"Wrenna Lips\"",
                                          "Wait 1",
                                          "Customization.Pick blackberry-lips",
                                          "Input.Press Accept",
                                          "Wait 2",
                                          "Customization.Offer WrennaLips"});
    EXPECT_NE(told.find("rosehip-lips 0 applied\n"), told.npos) << told;
    EXPECT_NE(told.find("blackberry-lips 0 chosen applied\n"), told.npos) << told;
}

// Everything that a shipped box may contain can be given, and the next content is known beforehand.
TEST_F(GameTest, BoxesGiveTheirShownContents) {
    std::vector<std::string> given;
    for (int i = 0; i < 20; ++i)
        for (const char* const box : {"Thread", "Ribbon", "Trunk"})
            given.push_back(Format("Items.Give MysteryBox.{0} 1", box));
    RunCommands(given);
    const std::string told =
        RunCommands({"CustomizationItems.SetAmountForAll 0", "MysteryBox.Open Ribbon",
                     "Items.Give MysteryBox.Ribbon 1", "Items.Print"});
    const std::string promised = told.substr(0, told.find(' ') + 1);
    EXPECT_NE(told.find("\n" + promised), told.npos) << told;
    EXPECT_EQ(told.find("\n" + promised + "0"), told.npos) << told;
    EXPECT_EQ(Refusals({"MysteryBox.Open Hat"}), "There is no box \"Hat\"\n");
}

TEST_F(GameTest, FirstUseOfAnItemGivesAReward) {
    std::vector<std::string> commands = {
        R"(Configuration.Set CustomizationItemRewards {"rewards": [{"reward": {"items": [{"id": "Inventory.Coin", "amount": 10}]}}]})",
        "Tasks.Jump opening", "Makeup.SetAmountForAll 1"};
    for (const char* const id : {"blackberry-lips", "rosehip-lips", "blackberry-lips"})
        for (const std::string& command :
             {std::string("Customization.Choose WrennaLips"), Format("Customization.Pick {0}", id),
              std::string("Input.Press Accept"), std::string("Wait 5")})
            commands.push_back(command);
    commands.insert(commands.end(), {"View.Stack", "Items.Print"});
    const std::string told = RunCommands(commands);
    EXPECT_TRUE(told.starts_with("MainView\n")) << told;
    EXPECT_NE(told.find("Inventory.Coin 20\n"), told.npos) << told;
}

TEST_F(GameTest, CompletedCollectionPaysOnce) {
    const std::vector<std::string> told = RunCases({
        {"CustomizationItems.UnlockWithTag Sewing 100", "Collections.Print",
         "Input.Press StashButton", "Input.Press TokensInfo", "View.Texts Basic",
         "Input.Press Close", "Input.Press Sewing", "Input.Press Sewing",
         "Input.Press CollectionsInfo", "View.Stack", "Stash.Print"},
        // A card gives what is chosen, and nothing without a choice.
        {"Items.Give Fabrics.fabric-marmalade 2", "Input.Press StashButton",
         "Input.Press WildCards", "Input.Press hair-plum", "Input.Press Pantry/Use",
         "Input.Press Close", "Input.Press WildCards", "View.Stack"},
        {"Items.Print", "Collections.Print"},
    });
    EXPECT_TRUE(told[0].starts_with("tokens 0 of 100\ncards 0\nSewing 6 of 6 ready\n")) << told[0];
    for (const char* const line :
         {"Worth: 10\n", "StashCollectionsInfoView\nStashCollectionView\nStashView\n",
          "\nowned fabric-buttons 1\n"})
        EXPECT_NE(told[0].find(line), std::string::npos) << line << told[0];
    EXPECT_NE(told[1].find("StashWildCardInfoView"), std::string::npos) << told[1];
    for (const char* const line :
         {"Inventory.Coin 300\n", "HairColours.hair-plum 1\n", "Sewing 6 of 6 collected\n"})
        EXPECT_NE(told[2].find(line), std::string::npos) << line << told[2];
}
