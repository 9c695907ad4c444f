#include "game_run.h"

using PlacesTest = GameTest;

TEST_F(PlacesTest, ShowThePlaceOfTheCurrentEpisode) {
    const std::string others = "Salon Workroom hidden\nWardrobe Workroom hidden\n";
    const std::string home = "Workroom Workroom shown\n" + others + "Lumora Lumora hidden\n";
    const std::string front = "Workroom Workroom hidden\n" + others + "Lumora Lumora shown\n";
    EXPECT_EQ(RunCommands({"Locations.Print", "Locations.Switch Lumora", "Locations.Print",
                           "Locations.Switch Workroom on", "Locations.Print"}),
              home + front + home);
    EXPECT_EQ(RunCommands({"Locations.Switch Attic"}, 1), "This episode has no place \"Attic\"\n");
    EXPECT_EQ(RunCommands({"Levels.Play", "Levels.Win", "Input.Press GoHome", "Locations.Print"}),
              home);

    EXPECT_EQ(RunCommands({"Episodes.Switch Brenwyn", "Restart", "Locations.Print"}),
              "Studio Studio shown\n");
    EXPECT_EQ(RunCommands({"Locations.Print"}), "Studio Studio shown\n");
}
