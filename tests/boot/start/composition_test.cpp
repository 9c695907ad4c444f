#include "boot/start/Composition.h"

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
struct Plain {};

void RegisterClock(Container& c) {
    c.Add<ClockSystem, int>("ClockSystem");
    c.Gives("ClockSystem", &ClockSystem::clock);
}
void RegisterAlarm(Container& c) { c.Add<AlarmSystem, Clock>("AlarmSystemBuilder"); }
void RegisterMisspelt(Container& c) { c.AddClass<Plain>("Plane"); }

}  // namespace

TEST(Composition, BuildsInOrderAndTellsWhatIsMissingOrNeverBuilt) {
    const std::vector<Module> order = {
        {"NotThereYet"}, {"AlarmSystemBuilder", RegisterAlarm}, {"Plain", RegisterMisspelt}};
    const std::vector<Module> onDemand = {{"ClockSystem", RegisterClock}};
    DIContainer container;
    int hour = 7;
    CompositionReport report = Compose(container, {order, onDemand}, [&](DIConfiguration& di) {
        di.ForAll().WhenInjecting<int>().UseObject(hour);
    });
    EXPECT_EQ(container.InstanceLocator().Get<AlarmSystem>().hour, 7);
    for (auto& one : report.built) one.milliseconds = 12.34;
    EXPECT_EQ(report.Text(), R"(Built, in this order:
  ClockSystem 12.3 ms
  AlarmSystemBuilder 12.3 ms
Missing: NotThereYet, Plain
Registered, never built: Plane
)");
}

TEST(Composition, ThrowsWhatWentWrong) {
    const std::vector<Module> order = {{"AlarmSystemBuilder", RegisterAlarm}};
    DIContainer container;
    EXPECT_THROW(Compose(container, {order}, [](auto&) {}), ResolveException);
}

TEST(Composition, NamesInTheTimeReportAreShort) {
    EXPECT_EQ(ShortConstructionTimes({}), "{}");
    EXPECT_EQ(ShortConstructionTimes({{"LivesSystem", 12}, {"AbTestSystemBuilder", 3}}),
              R"({"AbTst":3,"Lvs":12})");
}

TEST(GameModules, AreListedOnce) {
    std::set<std::string_view> names;
    for (const auto& list : {gameModules.resolveOrder, gameModules.onDemand, gameModules.standIns})
        for (const Module& one : list) EXPECT_TRUE(names.insert(one.name).second) << one.name;
}
