#include "analytics/events/RecordingAnalytics.h"
#include "analytics/pipeline/AnalyticsContextProvider.h"
#include "cloud/sync/IConfigurationRepository.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/flows/flow_stack.h"
#include "level/metrics/BasicEventDecorators.h"
#include "level/next/ProgressionInMemory.h"

#include <gtest/gtest.h>

namespace {
struct Sewn : BasicEvent {
    EventInfo Info() const override { return {.name = "sewn"}; }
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
