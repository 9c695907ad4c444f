#include "analytics/events/RecordingAnalytics.h"
#include "analytics/pipeline/AnalyticsContextProvider.h"
#include "board/level/LevelProxy.h"
#include "boot/configuration/IConfigurationRepository.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/flows/flow_stack.h"
#include "level/metrics/BasicEventDecorators.h"
#include "level/metrics/MovesAdjustmentsDecorator.h"
#include "level/next/EndlessStreamOfLevelsMovesAdjuster.h"
#include "level/next/GivenLevel.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"

#include <gtest/gtest.h>

namespace {
struct Sewn : BasicEvent {
    EventInfo Info() const override { return {.name = "sewn"}; }
};

struct Lost : LevelEventBase {
    EventInfo Info() const override { return {.name = "lost"}; }
};

// A player who may have passed the last level.
struct Endless : IEndOfContentLevelsPersistenceReader {
    int GetMainLevelDatabaseReachedIndex() const override { return 40; }
    int GetNextLevelToPlayIndex() const override { return -1; }
    bool IsLoopingLevels() const override { return isLooping; }
    bool IsPlayerAtTheEndOfContent() const override { return isLooping; }
    bool ShouldSyncWithMainProgression() const override { return false; }
    bool isLooping = true;
};

struct Configuration : IConfigurationRepository {
    int GetVersion() const override { return 7; }
};

struct SewingFlow : IFlow {
    Routine Run() override {
        for (;;) co_yield NextStep;
    }
};
struct ShopFlow : SewingFlow {};
}  // namespace

TEST(BasicEvents, TellWhereThePlayerIs) {
    RecordingAnalytics analytics{[](EventClasses& events) { events.Add<Sewn>(); }};
    FlowStack flows;
    AnalyticsContextProvider context(flows);
    Configuration configuration;
    ProgressionInMemory progression;
    progression.SetProgress(4);
    const BasicEventDecorator basic(analytics, flows, configuration, context);
    const MainLevelsEventDecorator levels(analytics, progression);
    flows.Push(std::make_shared<SewingFlow>());
    flows.Push(std::make_shared<ShopFlow>());
    analytics.LogEvent(Sewn());
    EXPECT_EQ(analytics.Text(),
              "sewn UserProgression=5 ConfigVersion=7 FlowLocation=SewingFlow/ShopFlow "
              "Context=ShopFlow\n");
}

TEST(LevelEvents, NameTheFeaturesThatAdjustedTheMoves) {
    RecordingAnalytics analytics{[](EventClasses& events) { events.Add<Lost>(); }};
    ILevelSessionEvents session;
    MovesAdjustment adjustment;
    Endless endless;
    const LumoraEndlessStreamMovesAdjustmentSystem adjuster(endless, adjustment);
    const LevelEventBaseMovesAdjustmentsDecorator marks(analytics, adjustment, session);

    const LevelProxy proxy(std::make_shared<LevelAsset>("any"), 0, 1, LevelType{},
                           LevelDifficulty{});
    const LevelSessionIdContainer id;
    const auto start = [&](const ILevelProxy* level) {
        LevelSessionData data(id);
        data.AddCustomData<ILevelInfo>(std::make_shared<GivenLevel>("Main", 41, level));
        session.SessionStarted.Raise(data);
        analytics.LogEvent(Lost());
        return analytics.Text();
    };
    EXPECT_EQ(start(&proxy), "lost MovesAdjusted=0 MovesAdjustedByIds=endlessStreamOfLevels\n");
    EXPECT_EQ(start(nullptr), "lost MovesAdjusted=0 MovesAdjustedByIds=\n");
    endless.isLooping = false;
    EXPECT_EQ(start(&proxy), "lost MovesAdjusted=0 MovesAdjustedByIds=\n");
}
