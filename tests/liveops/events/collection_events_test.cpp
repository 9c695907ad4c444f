// Collection events: one follows another, and steps fill and pay.
#include "board/model/MatchColors.h"
#include "diagnostics/GivenConfig.h"
#include "economy/items/OwnedItems.h"
#include "foundation/time/fake_calendar.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelSessionEvents.h"
#include "liveops/events/CollectionEventsSystem.h"
#include "liveops/events/LumoraCollectionEventsListener.h"
#include "liveops/features/IFeatureCalendar.h"
#include "ui/views/stack/IViewStack.h"

#include <gtest/gtest.h>

namespace {
using State = CollectionEventsPersistableState;

struct NobodyLooks : IViewStack {
    IView* TopView() const override { return nullptr; }
    Routine PushView(Ref<IView>, Animate) override { co_return; }
    Routine PopView(Ref<IView>, Animate) override { co_return; }
    Routine InsertViewAtBottom(Ref<IView>, Animate) override { co_return; }
    void MoveViewToTop(IView&) override {}
    void RemoveView(IView&) override {}
    std::shared_ptr<IViewLayer> FindLayer(const IView&) const override { return nullptr; }
    int Count() const override { return 0; }
    IViewLayer& GetLayerAt(int) const override { throw std::logic_error("no view"); }
    unsigned ChangeCount() const override { return 0; }
};

struct CollectionEventsTest : testing::Test, ICollectionEventsAssetAvailability, IFeatureCalendar {
    CollectionEventsTest() {
        config->FeatureEnabled = true;
        config->LevelRequirement = 10;
        progression.SetProgress(10);
        for (const char* const id : {"A", "B", "C"}) {
            CollectEvent& event = config->CollectEvents.emplace_back();
            event.Id = id;
            event.CollectItemType = "Normal Red";
            event.DurationInHours = 48;
            event.Sequence = {{6, nullptr}, {8, nullptr}, {20, nullptr}};
        }
    }
    bool AreAssetsAvailable() const override { return hasArt; }
    bool IsCalendarOn() const override { return isCalendarOn; }

    // "step:before-after/goal" for each step that was touched, and the number of rewards.
    std::string Collect(int amount, const char* item = "Normal Red") {
        std::string told;
        const CollectResult result = events.Collect({{{item, amount}, {"Bomb", 100}}});
        for (const StepProgressData& step : result.progress)
            told += Format("{0}:{1}-{2}/{3} ", step.stepIndex, step.collectedBeforeProgress,
                           step.currentCollected, step.collectGoal);
        return told + Format("pays {0}", result.rewards.size());
    }
    std::string Running() const {
        return events.IsAnyRunning() ? events.GetCurrentEventId() : "none";
    }
    void PassHours(double hours) {
        calendar.now = calendar.now + TimeSpan::FromSeconds(hours * 3600);
    }

    FakeCalendar calendar{DateTime::On(2026, 5, 7, 12)};
    OwnedItems player{
        [](SettingsSections& s) { s.Add<State>("collectionEvents", Table::Private); }};
    GivenConfig<CollectionEventsConfig> config;
    ProgressionInMemory progression;
    NobodyLooks views;
    ILevelSessionEvents levels;
    TutorialConditionRegistry conditions;
    RecordingAnalytics analytics{AddCollectionEventEvents};
    bool hasArt = true, isCalendarOn = true;
    CollectionEventsSystem system{player.document, config, progression, views,     analytics,
                                  *this,           *this,  levels,      conditions};
    CollectionEvents& events = system.collectionEvents;
};
}  // namespace

TEST_F(CollectionEventsTest, FillStepAfterStep) {
    EXPECT_EQ(Collect(5), "pays 0") << "there is no event";
    ASSERT_TRUE(events.TryStartNext());
    EXPECT_EQ(Collect(5, "Rockets"), "0:0-0/6 pays 0");
    EXPECT_EQ(Collect(4), "0:0-4/6 pays 0");
    EXPECT_EQ(Collect(10), "0:4-6/6 1:0-8/8 2:0-0/20 pays 2")
        << "nothing is left for the third step";
    config->CollectEvents[0].Sequence[2].Goal = 0;
    EXPECT_EQ(events.GetCurrentStepState()->collectGoal, 1);
    config->CollectEvents[0].Sequence[2].Goal = 20;
    Collect(12);
    config->CollectEvents[0].Sequence[2].Goal = 9;
    EXPECT_EQ(events.GetCurrentStepState()->currentCollected, 9) << "queries don't complete a step";
    EXPECT_EQ(Running(), "A");
    EXPECT_EQ(Collect(1), "2:9-9/9 pays 1");
    EXPECT_EQ(Running(), "B") << "the next one has begun";
    Collect(5);
    config->CollectEvents[1].Sequence[0].Goal = 4;
    EXPECT_EQ(Collect(0), "0:4-4/4 1:0-1/8 pays 1") << "a lower goal, and nothing new";
}

TEST_F(CollectionEventsTest, FollowEachOther) {
    const struct {
        const char* what;
        std::vector<bool> prevented;
        const char* order;
    } cases[] = {{"all", {false, false, false}, "A B C A "},
                 {"without the second", {false, true, false}, "A C A C "},
                 {"only one", {true, false, true}, "B B B B "},
                 {"none may", {true, true, true}, "A A A A "}};
    for (const auto& [what, prevented, order] : cases) {
        for (std::size_t i = 0; i < 3; ++i)
            config->CollectEvents[i].PreventFromStarting = prevented[i];
        *player.document.GetSettings<State>() = {};
        std::string begun;
        for (int i = 0; i < 4; ++i, PassHours(49)) {
            EXPECT_TRUE(events.TryStartNext()) << what;
            EXPECT_FALSE(events.TryStartNext()) << what;
            begun += Running() + " ";
        }
        EXPECT_EQ(begun, order) << what;
    }
    config->CollectEvents.clear();
    EXPECT_EQ(Running(), "none") << "the configuration no longer has the event";
    EXPECT_FALSE(events.TryStartNext());
}

// The event's number distinguishes two rewards for the same step from one that was paid twice.
TEST_F(CollectionEventsTest, AreCountedAlikeOnTwoMachinesThatBeginThemOnDifferentDays) {
    events.TryStartNext();
    const State known = *player.document.GetSettings<State>();
    std::string paid;
    for (const int hoursLater : {49, 30, 49}) {
        if (hoursLater == 30) *player.document.GetSettings<State>() = known;  // the other machine
        PassHours(hoursLater);
        ASSERT_TRUE(events.TryStartNext());
        const auto step = events.Collect({{{"Normal Red", 6}}}).rewards.at(0);
        paid += Format("{0}{1} ", step->collectEventId, step->numberOfEvent);
    }
    EXPECT_EQ(paid, "B2 B2 C3 ");
}

TEST_F(CollectionEventsTest, WaitForTheirLevelTheirArtAndTheCalendar) {
    const auto refuses = [this](const char* why) {
        EXPECT_FALSE(events.TryStartNext()) << why;
        EXPECT_EQ(Running(), "none") << why;
    };
    progression.SetProgress(9);
    refuses("the level");
    progression.SetProgress(10);
    hasArt = false;
    refuses("the art");
    hasArt = true;
    isCalendarOn = false;
    refuses("a run for commands");
    EXPECT_TRUE(events.StartNext()) << "commands may begin an event";
    isCalendarOn = config->DisableStartingNewEvents = true;
    EXPECT_EQ(Running(), "A");
    PassHours(49);
    refuses("the last one");
}

TEST_F(CollectionEventsTest, KeepTheirTimeWhenTheClockIsSetBack) {
    events.TryStartNext();
    PassHours(10);
    EXPECT_EQ(events.GetTimeLeftForRunningEvent().Seconds(), 38 * 3600);
    PassHours(-2);
    EXPECT_EQ(events.GetTimeLeftForRunningEvent().Seconds(), 38 * 3600);
    for (int i = 0; i < 38; ++i) {
        PassHours(1);
        EXPECT_EQ(Running(), "A") << i;
    }
    PassHours(0.01);
    EXPECT_EQ(Running(), "none");
}

TEST_F(CollectionEventsTest, GoOnAfterTheClockWasWrong) {
    events.TryStartNext();
    Collect(7);
    for (const int hours : {-9000, 2, 2, 2}) {
        PassHours(hours);
        EXPECT_EQ(Collect(1).substr(0, 2), "1:") << hours;
        PassHours(-hours);
        EXPECT_EQ(Running(), "A") << hours;
    }
    PassHours(3);
    EXPECT_EQ(events.GetTimeLeftForRunningEvent().Seconds(), 45 * 3600);

    PassHours(-9000);
    EXPECT_EQ(Running(), "A");
    PassHours(46);
    events.TryStartNext();
    PassHours(9000);
    EXPECT_EQ(Running(), "B") << "it began while the clock was in the past";

    PassHours(-9000);
    EXPECT_EQ(Running(), "B");
    PassHours(49);
    events.TryStartNext();
    for (const int hours : {-700, 700}) {
        PassHours(hours);
        EXPECT_EQ(Running(), "C") << "the clock may have been right before it was set back again";
    }
}

TEST_F(CollectionEventsTest, TellAnalyticsAndTeachOnce) {
    ITutorialCondition& condition = *conditions.Find("CollectionEventCondition");
    EXPECT_FALSE(condition.CanRun());
    events.TryStartNext();
    EXPECT_TRUE(condition.CanRun());
    EXPECT_FALSE(condition.CanRun());
    Collect(7);
    PassHours(49);
    events.TryStartNext();
    EXPECT_FALSE(condition.CanRun()) << "the next event needs no tutorial";
    EXPECT_EQ(analytics.Text(),
              "collectionEventPointsReceived EventId=A PointsReceived=6 PointsTotal=6 "
              "PointsToNextStage=0 Stage=1\n"
              "collectionEventPointsReceived EventId=A PointsReceived=1 PointsTotal=1 "
              "PointsToNextStage=7 Stage=2\n"
              "collectionEventRewardCollected EventId=A Stage=1 IsFinalStage=false\n");
}

// Events are written "ID begin-end step.count #number".
TEST(CollectionEventsState, MergesAsAWhole) {
    const auto read = [](const char* text) {
        State state;
        char id = 0;
        int begin = 0, end = 0;
        std::sscanf(text, "%c %d-%d %d.%d #%d", &id, &begin, &end, &state.CurrentStep,
                    &state.CurrentCollected, &state.EventCount);
        state.CurrentEventId = id;
        state.StartTime = DateTime::On(2026, 1, begin);
        state.EndTime = DateTime::On(2026, 1, end);
        return state;
    };
    const struct {
        const char *what, *own, *newest, *merged, *last = nullptr;
    } cases[] = {
        {"the further step", "A 1-3 1.5", "A 1-3 2.0", "A 1-3 2.0"},
        {"then the count", "A 1-3 1.5", "A 2-4 1.4", "A 1-3 1.5"},
        {"the later event", "A 1-3 4.9", "B 3-5 0.1", "B 3-5 0.1"},
        {"an old copy", "B 3-5 0.1", "A 1-3 4.9", "B 3-5 0.1"},
        {"the same event again", "A 7-9 0.1", "A 1-3 4.9", "A 7-9 0.1"},
        {"another device's win", "A 1-3 1.5", "A 1-3 2.0", "A 1-3 2.0", "A 1-3 1.5"},
        {"… by a quick player", "A 2-4 0.1", "A 1-3 4.9", "A 2-4 0.1", "A 1-3 4.5"},
        {"… on the other device", "A 1-3 4.9", "A 2-4 0.1", "A 2-4 0.1", "A 1-3 4.5"},
        {"a clock set back", "A 1-3 2.0", "A 2-4 1.5", "A 1-3 2.0", "A 2-4 1.5"},
        {"begun days later", "A 7-9 0.1 #4", "A 1-3 2.0 #4", "A 1-3 2.0 #4", "C 1-1 3.0 #3"},
        {"a machine that was away", "B 8-10 0.0 #2", "C 7-9 1.5 #6", "C 7-9 1.5 #6"},
        {"… merges that state", "C 7-9 1.5 #6", "B 8-10 0.0 #2", "C 7-9 1.5 #6"},
    };
    for (const auto& one : cases) {
        State own = read(one.own), newest = read(one.newest);
        newest.HasSeenTutorial = true;
        own.StartTime = own.StartTime + TimeSpan::FromSeconds(0.5);  // copies have whole seconds
        const State last = read(one.last ? one.last : "");
        own.MergeFromOther(newest, one.last ? &last : nullptr);
        const State merged = read(one.merged);
        EXPECT_EQ(own.CurrentEventId, merged.CurrentEventId) << one.what;
        EXPECT_EQ((own.StartTime - merged.StartTime).Seconds(), 0) << one.what;
        EXPECT_EQ(own.CurrentStep, merged.CurrentStep) << one.what;
        EXPECT_EQ(own.CurrentCollected, merged.CurrentCollected) << one.what;
        EXPECT_EQ(own.EventCount, merged.EventCount) << one.what;
        EXPECT_TRUE(own.HasSeenTutorial) << one.what;
    }
}

TEST(CollectedPieces, HaveTheNamesOfTheConfiguration) {
    const struct {
        const char* id;
        MatchColors colours;
        const char* name;
    } cases[] = {
        {"n", MatchColors::Red, "Normal Red"}, {"n", MatchColors::Pink, "Normal Pink"},
        {"n", MatchColors::None, ""},          {"n", MatchColors::Red | MatchColors::Blue, ""},
        {"v", MatchColors::None, "Rockets"},   {"h", MatchColors::Green, "Rockets"},
        {"s", MatchColors::None, "Seekers"},   {"crate", MatchColors::None, ""}};
    for (const auto& [id, colours, name] : cases)
        EXPECT_EQ(CollectionEventsConverter::TransformIdAndColorToReadableName(id, colours), name);
}
