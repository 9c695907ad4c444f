#include "board/level/ILevelProxy.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "level/databases/LevelLoop.h"
#include "level/databases/TestMainLevels.h"
#include "level/next/EndOfContentLevels.h"
#include "level/next/EndOfContentLevelsPersistence.h"
#include "level/next/MainProgressionModel.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
using State = EndOfContentLevelsPersistableState;
using Progress = MainProgressionModel::PersistableState;

struct EndOfContent : testing::Test {
    // Everything that exists for one run of the game.
    struct Run {
        explicit Run(EndOfContent& t) : document(0, t.synchronizer, {}, nullptr, t.sections) {
            persistence.emplace(document, state, progression, t.database, lifeCycle);
            levels.emplace(progression, *persistence, *persistence, t.database, t.map, t.loop);
        }
        UserSettingsManager document;
        UserSettingsGetter<State> state{document};
        UserSettingsGetter<Progress> progress{document};
        MainProgressionModel progression{document, progress};
        FakeLifeCycle lifeCycle;
        std::optional<EndOfContentLevelsPersistence> persistence;
        std::optional<EndOfContentLevels> levels;
    };

    EndOfContent() {
        FiberCtrl::Begin();
        sections.Add<State>("els", Table::Private);
        sections.Add<Progress>("userProgression", Table::Private);
        run.emplace(*this);
    }

    void StartAgain() {
        KorvanePlayerPrefs::WriteAndWait();
        run.reset();
        run.emplace(*this);
    }
    int Next() {
        const auto next = run->levels->GetNext();
        return next ? next->levelAssetDatabaseIndex : -1;
    }
    void Win() { run->progression.SetProgress(run->progression.GetProgress() + 1); }
    int Reached() const { return run->persistence->GetMainLevelDatabaseReachedIndex(); }

    // Wins this many levels, and returns which ones were played.
    std::vector<int> Play(int count) {
        std::vector<int> played;
        for (int i = 0; i < count; ++i) {
            played.push_back(Next());
            EXPECT_EQ(Next(), played.back());  // the same again after a loss
            Win();
        }
        return played;
    }

    OpenedStore store;
    SynchronizerSlot synchronizer;
    SettingsSections sections;
    Templates templates{[](const std::string&) { return std::string("{ LoopingIndex: 1 }"); }};
    TestMainLevels database{"...T."};
    LevelAssetDatabaseLoopingIndexGetter loop;
    LevelWithoutTutorialMap map{database, loop};
    std::optional<Run> run;
};
}  // namespace

TEST_F(EndOfContent, LevelsStartOverAfterTheLastOne) {
    EXPECT_EQ(Play(12), (std::vector{0, 1, 2, 3, 4, 1, 2, 4, 1, 2, 4, 1}));
    EXPECT_EQ(Reached(), 5);
    EXPECT_TRUE(run->persistence->IsLoopingLevels());
    EXPECT_TRUE(run->persistence->IsPlayerAtTheEndOfContent());

    EXPECT_EQ(Next(), 2);
    StartAgain();
    EXPECT_EQ(Next(), 2);
    EXPECT_EQ(run->levels->GetNext()->levelProxy->HumanNumber(), 13);
}

TEST_F(EndOfContent, NewLevelsComeNext) {
    Play(8);
    EXPECT_EQ(Next(), 1);
    StartAgain();
    database.Set("...T....");  // the chosen level stays
    EXPECT_EQ(Play(3), (std::vector{1, 5, 6}));
    EXPECT_EQ(Play(3), (std::vector{7, 6, 7}));
    database.Set(".............................");
    EXPECT_EQ(Next(), 8);  // no level is left out, although the progress is at 14
    database.Set("..");    // it becomes too short for the chosen level
    EXPECT_EQ(Next(), 1);
    database.Set("");
    EXPECT_EQ(Next(), -1);
}

TEST_F(EndOfContent, ProgressWithoutTheSectionIsTakenOver) {
    run->lifeCycle.BootWasCompleted();
    int synced = 0;
    const auto heard = run->persistence->SyncedWithMainProgression.Connect([&] { ++synced; });
    EXPECT_FALSE(run->persistence->ShouldSyncWithMainProgression());
    run->progress.Get()->progress = 57;
    run->lifeCycle.BootWasCompleted();
    run->lifeCycle.BootWasCompleted();
    EXPECT_EQ(synced, 1);
    EXPECT_EQ(Reached(), 5);
}

TEST_F(EndOfContent, TheHighestProgressIsNeverLost) {
    run->progression.SetProgress(999'999);
    for (int i = 0; i < 3; ++i) Win();
    StartAgain();
    EXPECT_EQ(run->progression.GetProgress(), 1'000'000);
}

TEST(MainProgressOfTwoDevices, MergeTakesTheFurtherProgress) {
    for (const int other : {5, 9}) {
        Progress own{{7}};
        own.MergeFromOther({{other}}, nullptr);
        EXPECT_EQ(own.progress, std::max(7, other));
    }
}

TEST(EndOfContentLevelsState, MergesKeepTheOneThatGotFurthest) {
    const struct {
        int own, newest, last, kept;
    } cases[] = {{50, 40, 60, 60}, {50, 40, 45, 50}, {50, 70, 60, 70}, {50, 60, -1, 60}};
    for (const auto& [own, newest, last, kept] : cases) {
        State state{own, own}, lastSeen{last, last};
        state.MergeFromOther({newest, newest}, last < 0 ? nullptr : &lastSeen);
        EXPECT_EQ(state.mainLevelDatabaseReachedIndex, kept);
        EXPECT_EQ(state.nextLevelToPlayIndex, kept);
    }
}
