#include "boot/lifecycle/fake_life_cycle.h"
#include "economy/items/OwnedItems.h"
#include "foundation/console/commands.h"
#include "level/databases/TestMainLevels.h"
#include "level/metrics/PiecesInfo.h"
#include "level/metrics/PiecesInfoClient.h"
#include "level/next/GivenLevel.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"

#include <gtest/gtest.h>

namespace {
std::string Joined(const std::vector<std::string>& ids) {
    std::string all;
    for (const std::string& id : ids) all += id;
    return all;
}

// Plays level 3, which has the pieces n, b and crate.
struct PiecesInfoTest : testing::Test, OwnedItems, ILevelAssetDatabaseGetter {
    struct Level : GivenLevel {
        explicit Level(std::unique_ptr<ILevelAssetProxy> asset)
            : GivenLevel("Main", 3), asset(std::move(asset)) {}
        ILevelAssetProxy* LevelAssetProxy() const override { return asset.get(); }
        std::unique_ptr<ILevelAssetProxy> asset;
    };

    PiecesInfoTest()
        : OwnedItems([](SettingsSections& sections) {
              sections.Add<PersistentPiecesData>("persistentPiecesData", Table::Private);
          }) {
        levels.references.levels.levels[2].metaData->pieceIdsInLevel = {"n", "b", "crate"};
        levels.references.metaData.pieceIntroductionIndices = {{"n", 0}, {"crate", 8}, {"late", 9}};
    }
    ILevelAssetDatabase& Get(const std::string&) override {
        return const_cast<LevelAssetDatabase&>(levels.database);
    }

    std::string ExposedPieces() { return Joined(system.piecesInfo.Data()->PlayerExposedPieces); }
    std::string End(bool completed) {
        LevelSessionData data(id);
        data.AddCustomData<ILevelInfo>(std::make_shared<Level>(levels.database.Get(2, "")));
        data.SetCompletedStatus(completed);
        events.FinalResult.Raise(data);
        return ExposedPieces();
    }

    TestMainLevels levels{"......."};
    LevelSessionIdContainer id;
    ILevelSessionEvents events;
    ProgressionInMemory progression;
    FakeLifeCycle lifeCycle;
    Commands commands;
    UserSettingsGetter<PersistentPiecesData> data{document};
    PiecesInfoClientSystem client{progression, *this};
    PiecesInfoSystem system{client.initializer, client.extractor, events, document, data,
                            lifeCycle,          commands};
};
}  // namespace

TEST_F(PiecesInfoTest, WonLevelsAddWhatIsNew) {
    EXPECT_EQ(End(false), "");
    EXPECT_EQ(End(true), "nbcratesvh");
    EXPECT_EQ(End(true), "nbcratesvh");
    EXPECT_TRUE(system.piecesInfo.WasExposedToPiece("crate"));
    EXPECT_FALSE(system.piecesInfo.WasExposedToPiece("Crate"));
}

TEST_F(PiecesInfoTest, BeginsOnceWithWhatThePlayerHasSeen) {
    progression.SetProgress(10);
    lifeCycle.BootWasCompleted();
    EXPECT_EQ(ExposedPieces(), "ncratesvhbm");
    progression.SetProgress(20);
    lifeCycle.BootWasCompleted();
    EXPECT_EQ(ExposedPieces(), "ncratesvhbm");
}

TEST(PowerPiecesInfo, ReturnsTheFullListOnceUntilTheProgressFallsBack) {
    PowerPiecesInfo info;
    for (const auto& [progress, ids] : {std::pair(1, "s"),
                                        {2, "svh"},
                                        {3, "svhb"},
                                        {4, "svhbm"},
                                        {5, "svhbm"},
                                        {6, ""},
                                        {4, "svhbm"},
                                        {7, "svhbm"},
                                        {8, ""}})
        EXPECT_EQ(Joined(info.UnlockedPregameBoosterIds(progress)), ids) << progress;
}

TEST(PiecesOfTwoDevices, MergeKeepsTheLongerListAndLocalExtras) {
    const PersistentPiecesData newest{{"a", "b"}}, last{{"b", "c", "d"}};
    const std::pair<const PersistentPiecesData*, const char*> cases[] = {
        {&last, "bcdaz"}, {&newest, "abz"}, {nullptr, "abz"}};
    for (const auto& [before, merged] : cases) {
        PersistentPiecesData own{{"a", "z"}};
        own.MergeFromOther(newest, before);
        EXPECT_EQ(Joined(own.PlayerExposedPieces), merged);
    }
}
