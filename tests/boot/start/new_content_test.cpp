
#include "engine/files/archive.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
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
    const std::string offer =
        Format("Content.Offer \"{0}\"", FileRoots::For("test", folder / "data").content);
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

namespace {
// The game's only level, downloaded as new content.
struct NewLevel : GameTest {
    void Offer(const std::string& level) {
        const LevelAssetReferencesDatabase levels{.levels = {.levels = {{"levels/new"}}},
                                                  .revision = 9999};
        const std::string archive = PackArchive(
            {{"LevelDatabase.json", JsonSerializer::Encode(levels)}, {"levels/new.json", level}});
        const std::string name = NameOfArchive("main", archive);
        const std::string shipped = FileRoots::For("test", folder / "data").content;
        auto announced = JsonSerializer::Decode<Json>(
            FileSystem::ReadAllText(shipped + "/served/Announced.json").value());
        announced->Set("Main_New", name);
        ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "new/served/" + name, archive));
        ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "new/served/Announced.json",
                                              JsonSerializer::Encode(*announced)));
        // The game uses new levels after the next change of the screen.
        addCommands = [name](Commands& commands) {
            commands.Add("UseNewLevels", "", [&commands, name]() -> Routine {
                while (!Archive::FromPath(name + "/levels")) co_yield commands.Run(home);
            });
        };
    }
    std::string RunWithNewLevel(std::vector<std::string> commands) {
        commands.insert(commands.begin(),
                        {"Content.Offer " + (folder / "new"), "Cloud.Synchronize", "UseNewLevels"});
        return RunCommands(std::move(commands));
    }
};
}  // namespace

TEST_F(NewLevel, BrokenLevelIsReplacedByTheShippedOne) {
    Offer(R"({"bd": {"width": 900000, "height": 900000}})");
    const std::string told = RunWithNewLevel({"Levels.Play", "Levels.Attempt"});
    EXPECT_TRUE(told.contains("number 1\nboard on\nmoves 9\n")) << told;
}

// The first move counts like any other, and the level goes on after it.
TEST_F(NewLevel, CanStartWithAnAutomaticMove) {
    const std::string file = folder / "level.json";
    RunCommands({"Levels.Play", "Board.Save " + file});
    auto level = JsonSerializer::Decode<Json>(FileSystem::ReadAllText(file).value());
    Json parts = *level->Find("sd");
    parts.Remove("TutorialDefinition");
    parts.Set("Unboxing",
              *JsonSerializer::Decode<Json>(
                  R"({"_type_": "Unboxing", "um": [)"
                  R"({"_type_": "UnboxingMove", "inp": [{"x": 4, "y": 2}, {"x": 3, "y": 2}]}]})"));
    level->Set("sd", std::move(parts));
    Offer(JsonSerializer::Encode(*level));
    const std::string told =
        RunWithNewLevel({"Tutorials.Enable on", "Input.Press Play", "Wait 2", "View.Texts GameView",
                         "Levels.Attempt", "Board.Swipe 4 2 3 2", "Wait 4", "View.Texts GameView",
                         "Levels.Attempt"});
    EXPECT_TRUE(told.contains("Word: Moves\nnumber 1\nboard on\nmoves 9\n"))
        << "no boosters yet: " << told;
    EXPECT_TRUE(told.contains("Level 23\nnumber 1\nboard on\nmoves 8\n")) << told;
}
