/*
 * Checks how level references are looked up, how metadata is derived from level documents, and how
 * a database turns a reference into a loaded level. The first two tests work in memory, while the
 * last one reads files from a temporary folder put in place of the content root. MakeReferences
 * gets each document through a callback and lists unreadable levels as problems instead of
 * stopping. Levels are addressed by their zero-based place in the main list, and a track is a
 * named list that replaces single places of it.
 */
#include "board/level/LevelData.h"
#include "board/level/LevelDocuments.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_serializer.h"
#include "level/databases/LevelAssetDatabase.h"
#include "level/databases/LevelAssetDatabaseWithSources.h"

#include <gtest/gtest.h>

TEST(LevelReferences, TracksReplaceSingleLevels) {
    const LevelAssetReferencesWithTracks all{
        .levels = {{"first"}, {"second"}},
        .tracks = {{"gentle", {{{"softer"}, 1}, {{"not this"}, 1}, {{"behind the end"}, 5}}},
                   {"gentle", {{{"nor this"}, 0}}}}};
    // The first match wins twice over: "softer" hides the later entry for place 1, and the second
    // "gentle" track is not searched, so place 0 stays "first". A track may also hold a place
    // behind the main list, here 5 of 2 levels.
    const struct {
        int index;
        const char *track, *found;
    } cases[] = {{1, "gentle", "softer"},
                 {0, "gentle", "first"},
                 {1, "", "second"},
                 {5, "gentle", "behind the end"},
                 {1, "hard", "second"},
                 {2, "gentle", ""},
                 {-1, "", ""}};
    for (const auto& [index, track, found] : cases) {
        const LevelAssetReference* const reference = all.Find(index, track);
        EXPECT_EQ(reference ? reference->assetId : "", found) << index << " of " << track;
    }
}

TEST(LevelReferences, MetadataDescribesEachLevel) {
    RegisterLevelDocuments();
    const std::map<std::string, std::string> files = {
        {"plain", R"({"bd": {"cells": [{"x": 0, "y": 0}], "pcs": [{"x": 0, "y": 0, "id": "n"}]}})"},
        {"rich", R"({"sd": {
            "b": {"_type_": "b", "d": 30, "t": 2},
            "TutorialDefinition": {"_type_": "TutorialDefinition"},
            "Goals": {"_type_": "Goals", "gl": [{"id": "crate", "pg": 4, "c": 1}, {"id": "n"}]},
            "SpawnC": {"_type_": "SpawnC", "sp": [{"pid": "n"}, {"pid": "b"}]}},
            "bd": {"cells": [{"x": 0, "y": 0, "trts": [{"_type_": "CTPTL"}]}],
                   "pcs": [{"x": 0, "y": 0, "id": "stone"}, {"x": 0, "y": 0, "id": "crate"}]}})"},
        {"broken", "{"}};
    std::vector<std::string> problems;
    // Unreadable levels keep their places, so "rich" has index 2 in everything derived from this
    // list. "gone" fails in the callback, "broken" in parsing.
    const LevelAssetReferencesDatabase made = MakeReferences(
        {.mainLevels = {"plain", "gone", "rich", "broken"}, .tracks = {{"gentle", {{1, "rich"}}}}},
        [&](const std::string& name) -> std::expected<std::string, std::string> {
            if (files.contains(name)) return files.at(name);
            return std::unexpected("no such file");
        },
        problems);
    const LevelMetaData& rich = made.levels.levels.at(2).metaData.value();
    // Piece ids are gathered from the goals, then the board, then the spawner, each id once. The
    // second goal leaves out amount and colour, which become 0.
    EXPECT_EQ(JsonSerializer::Encode(rich),
              R"({"difficulty":30,"levelType":2,"goals":[{"pieceId":"crate","amount":4,"color":1},)"
              R"({"pieceId":"n","amount":0,"color":0}],)"
              R"("pieceIdsInLevel":["crate","n","stone","b"],"hasTutorial":true})");
    // Each id carries the first level that has it: "n" is in both readable levels and gets 0, the
    // others get 2.
    EXPECT_EQ(JsonSerializer::Encode(made.metaData),
              R"({"pieceIntroductionIndices":[{"id":"n","index":0},{"id":"crate","index":2},)"
              R"({"id":"stone","index":2},{"id":"b","index":2}],)"
              R"("mechanicIntroductionIndices":[{"id":"CTPTL","index":2}],)"
              R"("levelsWithTutorialIndices":[false,false,true,false]})");
    EXPECT_TRUE(made.levels.tracks.at(0).indexedLevels.at(0).metaData->hasTutorial);
    ASSERT_EQ(problems.size(), 2u);
    EXPECT_EQ(problems[0], "The level gone can't be read: no such file");
    EXPECT_TRUE(problems[1].starts_with("The level broken can't be read: ")) << problems[1];
    EXPECT_FALSE(made.levels.levels.at(3).metaData);
}

TEST(LevelDatabase, ReadsALevelOnFirstAccess) {
    RegisterLevelDocuments();
    const TemporaryFolder folder;
    const auto content = std::exchange(fileRoots.content, folder.path);
    // The second reference has no asset id, so loading it at the end gives nothing.
    const LevelAssetReferencesDatabase references{.levels = {{{"levels/a"}}, {}}};
    const auto proxy = LevelAssetDatabase("main", references).Get(0, "gentle");
    EXPECT_EQ(proxy->TrackId(), "");  // the level comes from the main list
    const auto asset = proxy->LoadAsset();
    EXPECT_EQ(proxy->LoadAsset(), asset);
    EXPECT_EQ(asset->Name(), "a");
    {
        RecordedLog log;
        // The asset exists before its file does. Only asking for the data reads the file, and a
        // failed read is logged and tried again on the next call, which finds seed 7.
        EXPECT_FALSE(asset->LevelData());
        const std::string told = log.Take();
        EXPECT_NE(told.find("levels/a.json"), told.npos) << told;
    }
    ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "levels/a.json", R"({"s": 7})"));
    EXPECT_EQ(asset->LevelData()->seed, 7);
    proxy->UnloadAsset();
    EXPECT_NE(proxy->LoadAsset(), asset);
    EXPECT_FALSE(LevelAssetDatabase("main", references).Get(1, "")->LoadAsset());
    fileRoots.content = content;
}
