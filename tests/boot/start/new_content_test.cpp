
#include "engine/files/archive.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "game_run.h"
#include "level/databases/LevelAssetReferences.h"

TEST_F(GameTest, IsTheSameAfterManyChangesOfContent) {
    std::vector<std::string> left;
    addCommands = [&](Commands& commands) {
        commands.Add("Count", "", [&] {
            left.push_back(std::to_string(CountNodes(NodeTree::Current().Root())) + " nodes, " +
                           std::to_string(Archive::AllOpen().size()) + " archives");
        });
    };
    const std::string offer = "Content.Offer " + FileRoots::For("test", folder / "data").content;
    for (int i = 0; i < 50; ++i) {
        for (const std::string& command :
             {offer, std::string("FullScreenManager.ChangeToSameScreen"),
              std::string("Content.Forget"), std::string("FullScreenManager.ChangeToSameScreen")})
            options.commands.push_back(command);
        if (i == 0 || i == 49) options.commands.insert(options.commands.end(), {"Wait 1", "Count"});
    }
    Play();
    ASSERT_EQ(left.size(), 2u);
    EXPECT_EQ(left[0], left[1]);
}

// It has come with new content. Nothing is lost but the moment.
TEST_F(GameTest, SaysThatALevelIsBroken) {
    const LevelAssetReferencesDatabase levels{.revision = 9999,
                                              .levels = {.levels = {{"levels/torn"}}}};
    const std::string archive = PackArchive(
        {{"LevelDatabase.json", JsonSerializer::Encode(levels)}, {"levels/torn.json", "{"}});
    const std::string name = NameOfArchive("main", archive);
    const std::string shipped = FileRoots::For("test", folder / "data").content;
    auto announced = JsonSerializer::Decode<Json>(
        FileSystem::ReadAllText(shipped + "/served/Announced.json").value());
    announced->Set("Main_New", name);
    ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "new/served/" + name, archive));
    ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "new/served/Announced.json",
                                          JsonSerializer::Encode(*announced)));
    // New levels take over with a change of the screen.
    addCommands = [&](Commands& commands) {
        commands.Add("UseNewLevels", "", [&commands, name]() -> Routine {
            while (!Archive::Of(name + "/levels")) co_yield commands.Run(home);
        });
    };
    const std::string told = Tell({"Content.Offer " + (folder / "new"), "Cloud.Synchronize",
                                   "UseNewLevels", "Input.Press Play", "View.Texts Message",
                                   "Input.Press First", "View.Stack", "Lives.Print"});
    EXPECT_TRUE(told.contains("Words: The level \"torn\" can't be played.\nMainView\n")) << told;
    EXPECT_TRUE(told.contains("lives 5\n")) << told;
}
