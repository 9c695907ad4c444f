#include "game_run.h"

TEST_F(GameTest, ChosenFabricSurvivesARestart) {
    const std::string chosen =
        RunCommands({"Customization.Choose WrennaTorso", "Customization.Pick wrenna-smock",
                     "Customization.Pick fabric-dots", "Input.Press Accept", "Wait 1",
                     "Customization.Offer WrennaTorso_material"});
    EXPECT_NE(chosen.find("Character fabric-dots 0 chosen applied\n"), chosen.npos) << chosen;
    const std::string later = RunCommands({"Customization.Offer WrennaTorso_material"});
    EXPECT_NE(later.find("fabric-dots 0 chosen applied\n"), later.npos) << later;
}

TEST_F(GameTest, FurnitureCanGetItsOriginalFabricBack) {
    const std::string told =
        RunCommands({"Tasks.Jump opening", "Episodes.Flow Interior", "Customization.Choose seat",
                     "Customization.Pick fabric-dots", "Input.Press Accept", "Wait 1",
                     "Customization.Choose seat", "Customization.Pick seat-armchair",
                     "Customization.Pick as-sewn", "Input.Press Accept", "Wait 1",
                     "Customization.Offer seat-fabric"});
    EXPECT_NE(told.find("Character as-sewn - chosen preferred\nCharacter fabric-dots 0 applied\n"),
              told.npos)
        << told;
}
