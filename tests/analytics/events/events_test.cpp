/*
 * Checks how analytics events declare their parameters, are registered, get decorated and end up
 * as text. The two sample events list their parameters in Members, and RegisterEvents makes both
 * known to a RecordingAnalytics. Logging an event adds a line with its name and the parameters
 * that are set, and Text returns the lines and empties the record. Other tests cover the global
 * state, the classes that registration refuses, and the numbering of parameter names.
 */
#include "analytics/events/EventParamNameGenerator.h"
#include "analytics/events/RecordingAnalytics.h"
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <gtest/gtest.h>

namespace {
struct LifeUsedEvent : BasicEvent {
    RequiredParam<int> LivesLeft;
    OptionalParam<std::string> Reason;
    OptionalParam<DateTime> Refill;
    // Is listed in Members like the others, but has a plain type, so it must not turn up among the
    // parameters.
    int notAParameter = 5;

    EventInfo Info() const override { return {.name = "lifeUsed", .category = "Economy"}; }
    void Members(MemberList& m) override {
        m("LivesLeft", LivesLeft, "Lives left afterwards");
        m("Reason", Reason, Mark::Personal);
        m("Refill", Refill);
        m("notAParameter", notAParameter);
        // Comes last so that the event's own parameters precede the inherited ones. It can't be
        // left out, because registration refuses a BasicEvent that doesn't list the parameters of
        // its base.
        BasicEvent::Members(m);
    }
};

// Derives from AnalyticsEvent directly, so a decorator for BasicEvent has to pass it by.
struct GiftEvent : AnalyticsEvent {
    OptionalParam<bool> Opened;
    OptionalParam<double> Size;
    EventInfo Info() const override { return {.name = "gift"}; }
    void Members(MemberList& m) override {
        m("Opened", Opened);
        m("Size", Size);
    }
};

void RegisterEvents(EventClasses& events) {
    events.Add<LifeUsedEvent>();
    events.Add<GiftEvent>();
}

struct LivesDecorator : EventDecorator<BasicEvent> {
    void Decorate(BasicEvent& event) const override { event.SetInventoryManagerParameters(3); }
};

// Returns the message of the exception that the call throws, or "none" if it returns normally.
// Only exceptions derived from std::exception are caught.
template <class T> std::string ErrorOf(T call) {
    try {
        call();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "none";
}
}  // namespace

// C++ could convert these values, but the parameters don't accept them.
static_assert(!std::is_constructible_v<OptionalParam<bool>, const char*>);
static_assert(!std::is_constructible_v<OptionalParam<double>, int>);
static_assert(!std::is_constructible_v<OptionalParam<int>, bool>);

TEST(Analytics, RecordsOnlySetParameters) {
    RecordingAnalytics analytics{RegisterEvents};
    LifeUsedEvent event;
    event.LivesLeft = 4;
    // An empty string counts as set and is logged as "Reason=", while the null pointer further
    // down unsets the parameter and removes it from the line.
    event.Reason = "";
    analytics.LogEvent(event);
    event.Reason = static_cast<const char*>(nullptr);
    event.Refill = DateTime::On(2026, 1, 2);
    analytics.LogEvent(event);
    analytics.LogEvent(GiftEvent());
    EXPECT_EQ(analytics.Text(),
              "lifeUsed LivesLeft=4 Reason=\n"
              "lifeUsed LivesLeft=4 Refill=01/02/2026 00:00:00\n"
              "gift\n");
    // The call to Text above has emptied the record.
    EXPECT_EQ(analytics.Text(), "");
}

TEST(Analytics, ListsOwnParametersBeforeInheritedOnes) {
    const auto parameters = MemberInfoUtils::GetAllProperties(LifeUsedEvent());
    // Three parameters are the event's own and nine are inherited, the first of them at index 3.
    // The plain int isn't counted.
    ASSERT_EQ(parameters.size(), 12u);
    EXPECT_EQ(parameters[0].Id, "LivesLeft");
    EXPECT_TRUE(parameters[0].IsRequired);
    EXPECT_STREQ(parameters[0].Description, "Lives left afterwards");
    EXPECT_TRUE(parameters[1].IsPersonal);
    EXPECT_EQ(parameters[2].ValueType, ParameterType::DateTime);
    EXPECT_EQ(parameters[3].Id, "LevelSessionId");
}

TEST(Analytics, DecoratorsFillInEventsOfTheirClassWhileTheyAreKept) {
    RecordingAnalytics analytics{RegisterEvents};
    const LivesDecorator decorator;
    {
        // The decorator is in use only as long as this connection exists. The event logged after
        // the block therefore has no UserLives.
        const Connection kept = analytics.RegisterDecorator(decorator);
        analytics.LogEvent(LifeUsedEvent());
        analytics.LogEvent(GiftEvent());
    }
    analytics.LogEvent(LifeUsedEvent());
    EXPECT_EQ(analytics.Text(), "lifeUsed UserLives=3\ngift\nlifeUsed\n");
}

TEST(Analytics, GlobalStateHasRegisteredParameters) {
    struct Country : IStatefulParameter {
        std::string GetName() const override { return "country"; }
        ParameterValue GetValue() const override { return {std::string("DK")}; }
    } country;
    RecordingAnalytics analytics{RegisterEvents};
    {
        const Connection kept = analytics.Register(country);
        EXPECT_EQ(analytics.GlobalState(), "country=DK\n");
        // The name is still taken while the first connection is kept, so a second registration
        // throws.
        EXPECT_EQ(ErrorOf([&] { (void)analytics.Register(country); }),
                  "Stateful parameter with name country is already registered.");
    }
    EXPECT_EQ(analytics.GlobalState(), "");
}

TEST(Analytics, RefusesBrokenAndUnknownClasses) {
    // Inherits Info and with it the name "gift", which RegisterEvents has already used.
    struct Twice : GiftEvent {};
    struct Incomplete : BasicEvent {
        EventInfo Info() const override { return {.name = "incomplete"}; }
        void Members(MemberList&) override {}
    };
    struct SameId : GiftEvent {
        EventInfo Info() const override { return {.name = "sameId"}; }
        void Members(MemberList& m) override {
            m("Opened", Opened);
            // Lists Opened a second time, after the line above has already done so.
            GiftEvent::Members(m);
        }
    };
    struct Changed : GiftEvent {
        EventInfo Info() const override {
            // A developer that consists of a space is refused like an empty one.
            return {.name = "changed", .changeReason = ChangeReason{"new", " ", "me"}};
        }
    };
    EventClasses classes;
    RegisterEvents(classes);
    EXPECT_EQ(ErrorOf([&] { classes.Add<Twice>(); }), "There are two events named gift");
    EXPECT_EQ(ErrorOf([&] { classes.Add<Incomplete>(); }),
              "The event incomplete leaves out the parameters of BasicEvent");
    EXPECT_EQ(ErrorOf([&] { classes.Add<SameId>(); }),
              "The event sameId has two parameters named Opened");
    EXPECT_TRUE(
        ErrorOf([&] { classes.Add<Changed>(); }).starts_with("Developer cannot be null or empty."));
    // Built without RegisterEvents, so it has no definition of GiftEvent.
    RecordingAnalytics analytics;
    EXPECT_EQ(ErrorOf([&] { analytics.LogEvent(GiftEvent()); }), "No event definition for gift");
}

TEST(Analytics, ClientErrorsCarryTheExceptionAndUpToSixTexts) {
    RecordingAnalytics analytics;
    const std::runtime_error full("disk full");
    // The empty second text is left out, but the third keeps its position and is logged as data2,
    // not data1. The event needs no registration by the test.
    analytics.LogEvent(ClientErrorEvent("Save", "here", &full, {"a", {}, "c"}));
    EXPECT_EQ(analytics.Text(),
              "clientError errorName=Save stackTrace=here exception=disk full data0=a data2=c\n");
}

TEST(Analytics, SlotsAreCountedByType) {
    EventParamNameGenerator names;
    using enum ParameterType;
    std::string all;
    // Each type has its own count starting at 1, so the second Int becomes i_param2 while the Bool
    // after it is b_param1.
    for (const ParameterType type : {Int, Int, Bool, String, Double, DateTime})
        all += names.GetParamName(type) + " ";
    EXPECT_EQ(all, "i_param1 i_param2 b_param1 s_param1 f_param1 ts_param1 ");
}
