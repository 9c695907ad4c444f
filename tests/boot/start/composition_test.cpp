#include "boot/start/Composition.h"

#include "boot/start/Modules.h"

#include <gtest/gtest.h>
#include <set>

namespace {
struct Clock {
    int hour = 0;
};
struct ClockSystem {
    explicit ClockSystem(int& hour) : clock{hour} {}
    Clock clock;
};
struct AlarmSystem {
    explicit AlarmSystem(Clock& clock) : hour(clock.hour) {}
    int hour;
};
struct Hand {
    explicit Hand(Clock&) {}
};
struct Plain {};
struct Spare {};

void RegisterClock(Container& c) {
    c.Add<ClockSystem, int>("ClockSystem");
    c.Provides("ClockSystem", &ClockSystem::clock);
}
void RegisterAlarms(Container& c) {
    c.Add<AlarmSystem, Clock>("Radio");
    c.AddClass<Plain>("Bell");
    c.AddClass<Spare>("Spare").As<Spare>();
    c.AddClass<Hand, Clock>("Hand");
}
}  // namespace

TEST(Composition, BuildsListedSystemsFirstThenTheRest) {
    DIContainer container;
    int hour = 7;
    RegisterAlarms(container);
    RegisterClock(container);
    container.Configuration().ForAll().WhenInjecting<int>().UseObject(hour);
    constexpr std::string_view order[] = {"NotThereYet", "Radio"};
    CompositionReport report = Compose(container, order);
    EXPECT_EQ(container.InstanceLocator().Get<AlarmSystem>().hour, 7);
    for (auto& one : report.built) one.milliseconds = 12.34;
    EXPECT_EQ(report.Text(), R"(Built, in this order:
  ClockSystem 12.3 ms
  Radio 12.3 ms
  Bell 12.3 ms
  Hand 12.3 ms
Missing: NotThereYet
Registered, never built: Spare
)");
}

TEST(Composition, ThrowsTheResolversErrors) {
    DIContainer container;
    RegisterAlarms(container);
    EXPECT_THROW(Compose(container, {}), ResolveException);
}

TEST(Composition, NamesInTheTimeReportAreShort) {
    EXPECT_EQ(ShortConstructionTimes({}), "{}");
    EXPECT_EQ(ShortConstructionTimes({{"LivesSystem", 12}, {"AbTestSystemBuilder", 3}}),
              R"({"AbTst":3,"Lvs":12})");
}

TEST(BuildingOrder, NamesEachModuleOnce) {
    std::set<std::string_view> names;
    for (const std::string_view name : buildingOrder)
        EXPECT_TRUE(names.insert(name).second) << name;
}
