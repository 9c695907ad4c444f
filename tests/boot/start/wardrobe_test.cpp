#include "game_run.h"

TEST_F(GameTest, WhoTriesThingsOnInTheGalleryWearsHerOwnAgainAfterwards) {
    const std::string told =
        Tell({"Customization.Set WrennaScarf harbour-scarf", "View.Show Gallery/Wardrobe", "Wait 1",
              "Input.Press Accessory", "Wait 1", "Characters.Print Wrenna", "View.Close", "Wait 1",
              "Characters.Print Wrenna"});
    const std::size_t tried = told.find("carries round-glasses\n");
    EXPECT_NE(tried, told.npos) << told;
    EXPECT_NE(told.find("carries harbour-scarf\n", tried), told.npos) << told;
    EXPECT_EQ(told.find("round-glasses", tried + 15), told.npos) << told;
}
