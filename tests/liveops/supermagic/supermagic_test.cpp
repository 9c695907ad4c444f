// Winning enough levels brings a super magic, and the next lost main level takes it away.
#include "diagnostics/GivenConfig.h"
#include "economy/items/InventoryInMemory.h"
#include "foundation/call_log.h"
#include "foundation/console/commands.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelSessionBasicEvents.h"
#include "level/session/LevelPlayingContext.h"
#include "liveops/entrypoints/IFeatureTimer.h"
#include "liveops/features/live_features.h"
#include "liveops/supermagic/SuperMagicSystem.h"

#include <gtest/gtest.h>

namespace {
struct SuperMagicTest : testing::Test, LiveFeatures, IFeatureTimerRegistry {
    void RegisterFeatureTimer(IFeatureTimer& timer) override { time = &timer; }
    IFeatureTimer* GetFeatureTimer(std::string_view) const override { return time; }

    SuperMagicTest() {
        config->unlocksAtLevel = 44;
        config->levelsBeforeActivationForPreview = 5;
        config->amountOfLevelsToBeat = 3;
        progress.SetProgress(43);
        TakeLog();
    }
    void Begin() {
        Send({RunOf("super-magic", 1)});
        EXPECT_TRUE(system.activation.TryActivate());
    }

    // Plays W(on) and L(ost) levels. Returns how many wins count, and "held" if the player has the
    // super magic.
    std::string Play(std::string_view results, std::string_view context = "Main") {
        for (const char result : results)
            (result == 'W' ? levels.OnLevelWon : levels.OnLevelLost)
                .Raise(LevelPlayingContext(context));
        return std::to_string(magic.AmountOfLevelsBeaten()) +
               (magic.IsSuperMagicAvailable() ? " held" : "");
    }
    SuperMagicInstanceCustomData& State() {
        return *Features()
                    .GetAllActivatedFeatures()
                    .at(0)
                    ->GetCustomInstanceData<SuperMagicInstanceCustomData>();
    }

    IFeatureTimer* time = nullptr;
    GivenConfig<SuperMagicConfig> config;
    ProgressionInMemory progress;
    ILevelSessionBasicEvents levels;
    InventoryInMemory inventory;
    RecordingAnalytics told{AddSuperMagicEvents};
    Commands commands;
    SuperMagicSystem system{config, progress, levels, Features(), inventory, told, *this, commands};
    SuperMagic& magic = system.superMagic;
    const Connection heard[3] = {
        magic.ProgressChanged.Connect(
            [this] { AddToLog("progress" + std::to_string(magic.AmountOfLevelsBeaten())); }),
        magic.SuperMagicAcquired.Connect([] { AddToLog("acquired"); }),
        magic.SuperMagicLost.Connect([] { AddToLog("lost"); })};
};
}  // namespace

TEST_F(SuperMagicTest, IsWonLevelByLevelAndLostAtOnce) {
    EXPECT_EQ(Play("WWW"), "0") << "the feature isn't on";
    Begin();
    EXPECT_EQ(Play("WLW"), "2") << "a loss on the way costs nothing";
    EXPECT_EQ(Play("WL", "Minigame"), "2");
    TakeLog();
    told.Text();
    EXPECT_EQ(Play("W"), "3 held");
    EXPECT_EQ(TakeLog(), "progress3 acquired");
    EXPECT_EQ(told.Text(),
              "superMagicProgressChanged CurrentProgress=3 FeatureInstanceID=super-magic-1\n"
              "superMagicAcquired FeatureInstanceID=super-magic-1\n");
    EXPECT_EQ(Play("WW"), "3 held");
    EXPECT_EQ(Play("L", "Minigame"), "3 held") << "only losing a main level takes it away";
    EXPECT_EQ(TakeLog(), "");
    EXPECT_EQ(Play("L", "MainEndOfContent"), "0");
    EXPECT_EQ(TakeLog(), "progress3 lost");
    EXPECT_EQ(Play("LW"), "1");
}

TEST_F(SuperMagicTest, AnotherTargetCountsFromTheNextWinOn) {
    Begin();
    Play("WW");
    config->amountOfLevelsToBeat = 2;
    EXPECT_EQ(Play(""), "1");
    EXPECT_EQ(Play("L"), "1");
    EXPECT_EQ(Play("W"), "2 held");
    config->amountOfLevelsToBeat = 0;
    EXPECT_EQ(magic.Progress(), 0);
    EXPECT_EQ(Play("LWW"), "0");
}

TEST_F(SuperMagicTest, OpensAtItsLevelAndStaysAsLongAsTheMagic) {
    Send({RunOf("super-magic", 1)});
    const struct {
        int progress;
        bool isAnnounced, opens;
    } cases[] = {{37, false, false}, {38, true, false}, {43, true, true}, {44, false, true}};
    for (const auto& one : cases) {
        progress.SetProgress(one.progress);
        EXPECT_EQ(system.activation.CanShowPreview(), one.isAnnounced) << one.progress;
        EXPECT_EQ(system.activation.ShouldActivateFeature(), one.opens) << one.progress;
    }
    EXPECT_TRUE(system.activation.TryActivate());
    EXPECT_FALSE(system.activation.CanShowPreview() || system.activation.TryActivate());

    EXPECT_EQ(time->CustomLabel(), "");
    Play("WWW");
    Pass(3600);
    EXPECT_EQ(time->CustomLabel(), "Held");
    EXPECT_FALSE(system.activation.TryDeactivate());
    config->featureEnabled = false;
    EXPECT_TRUE(system.activation.TryDeactivate());
    EXPECT_EQ(Play(""), "3 held");
    EXPECT_EQ(Play("L"), "0");
}

TEST_F(SuperMagicTest, MergeIgnoresEarlierRounds) {
    const auto merged = [](int wins, int rounds, int oldWins, int oldRounds) {
        const auto stateOf = [](int levels, int round) {
            SuperMagicInstanceCustomData state;
            state.amountOfLevelsBeaten = levels;
            state.rounds = round;
            return state;
        };
        SuperMagicInstanceCustomData result;
        SuperMagicFeatureHandler().MergeFeatureInstanceStates(result, stateOf(wins, rounds),
                                                              stateOf(oldWins, oldRounds));
        return result.amountOfLevelsBeaten;
    };
    EXPECT_EQ(merged(3, 0, 5, 0), 5);
    EXPECT_EQ(merged(0, 0, 7, 0), 7);
    Begin();
    Play("WWWL");
    EXPECT_EQ(merged(State().amountOfLevelsBeaten, State().rounds, 2, 0), 0);
}
