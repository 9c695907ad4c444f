/*
 * Follows analytics events from typed classes to stored records, and on to the panel that lists
 * them. Event classes are registered first, definitions are derived from them, and the logger then
 * uses both to encode each event, adding a global state event in front when one is due. A fake
 * uploader keeps the result, while a settable clock decides which day it is. Tests create several
 * runs over one fixture to see what is remembered when the program starts again.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "analytics/pipeline/DefaultEvents.h"
#include "analytics/pipeline/EventLogger.h"
#include "analytics/pipeline/EventViewController.h"
#include "analytics/pipeline/UnregisteredDeviceSession.h"
#include "engine/files/temporary_folder.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/records/json_serializer.h"
#include "persistence/store/InstallId.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
// One required and two optional parameters of different types, so a test can leave out either
// kind. The order in Members is also the order in which the panel lists them.
struct SewnEvent : AnalyticsEvent {
    RequiredParam<std::string> Garment;
    OptionalParam<int> Buttons;
    OptionalParam<DateTime> Finished;
    EventInfo Info() const override { return {.name = "sewn"}; }
    void Members(MemberList& m) override {
        m("Garment", Garment);
        m("Buttons", Buttons);
        m("Finished", Finished);
    }
};

struct Parameter : IStatefulParameter {
    Parameter(const char* name, ParameterValue value) : name(name), value(std::move(value)) {}
    std::string GetName() const override { return name; }
    ParameterValue GetValue() const override { return value; }
    const char* name;
    // Changed directly by tests between two events, which is how a change of global state comes
    // about.
    ParameterValue value;
};

struct Timestamps : ITimestampRepository {
    void UpdateLastActiveTimestamp() override {}
    double GetCurrentTimestamp() const override { return ToTimestamp(now); }
    DateTime GetCurrentDateTime() const override { return now; }
    double GetPersistedLastActiveTimestamp() const override { return 5; }
    // One minute before midnight, so adding 60 seconds starts a new day.
    DateTime now = DateTime::On(2026, 12, 23, 23, 59);
};

// Stands in for both receivers of the logger: the store, of which only the latest record is kept,
// and the counter, whose names are collected in order.
struct Uploader : IEventsUploader, IEventCountLogger {
    Routine DoStoreEvent(SerializedEvent event) override {
        last = std::move(event.EventData);
        co_return;
    }
    Routine UploadEvents() override { co_return; }
    void LogEvent(const std::string&, const std::string& eventName, double) override {
        counted += eventName + " ";
    }
    Json last;
    std::string counted;
};

struct PipelineTest : testing::Test {
    PipelineTest() {
        classes.Add<SewnEvent>();
        AddDefaultEvents(classes);
        classes.AddGlobalState(
            {.name = "userId", .type = ParameterType::String, .isNamed = true, .isPersonal = true});
        classes.AddGlobalState({"lives", ParameterType::Int});
        // Must come after all classes and global parameters have been added, since the definitions
        // are built from what is registered at this moment.
        definitions = EventDefinitionRepository(classes);
    }

    // One run of the program. Log returns all events that the call has led to.
    struct Run {
        // Each run has its own global state and logger but borrows classes, definitions, clock and
        // uploader from the fixture. A second run in the same test therefore behaves like a
        // restart with the old stored data.
        explicit Run(PipelineTest& t, EventLogger::MissingParameters missing =
                                          EventLogger::MissingParameters::Reported)
            : globalState(t.classes, t.definitions),
              logger({t.classes, t.definitions, globalState, t.timestamps, t.uploader, t.uploader},
                     missing),
              logged(logger.EventLogged.Connect([this](const analytics::Event& event) {
                  names += ToText(event, PersonalData::Masked) + "\n";
              })) {}
        std::string Log(AnalyticsEvent&& event) {
            logger.LogEvent(event);
            // Empties the collected names while returning them, so the next call starts afresh.
            return std::exchange(names, {});
        }
        GlobalState globalState;
        EventLogger logger;
        std::string names;
        // Declared last and so disconnected first, before the text that its callback writes to is
        // destroyed.
        Connection logged;
    };

    OpenedStore store;
    EventClasses classes;
    EventDefinitionRepository definitions;
    Timestamps timestamps;
    Uploader uploader;
    Parameter user{"userId", {std::string("abc")}}, lives{"lives", {3}};
};
}  // namespace

TEST_F(PipelineTest, RecordsHoldSlotsAndDefaults) {
    Run run(*this);
    SewnEvent event;
    event.Garment = std::string("coat");
    event.Finished = DateTime::On(1970, 1, 1) + TimeSpan::FromSeconds(1.5);
    run.logger.LogEvent(event);
    const EventDefinition& definition = definitions.GetEventDefinition("sewn");
    // Parameters are stored under slots named after their type: Garment becomes s_param1 and
    // Finished ts_param1, as 1.5 seconds since 1970. Buttons was never set and is left out. The
    // event time is that of the fake clock, in whole seconds.
    EXPECT_EQ(JsonSerializer::Encode(uploader.last),
              R"({"eventName":"sewn","eventSchemaHash":")" + definition.hash +
                  R"(","eventTimestamp":1798070340,)" + R"("globalStateId":")" +
                  run.globalState.CurrentId() + R"(","s_param1":"coat","ts_param1":1.5})");
    run.logger.LogEvent(GameStartedUnregisteredDevice("device", {}, 0, 0));
    EXPECT_EQ(uploader.last.Find("globalStateId")->Text(), "");
    // The event for unregistered devices was stored but not counted. The global state that
    // preceded "sewn" was counted like any other event.
    EXPECT_EQ(uploader.counted, "globalState sewn ");
}

TEST_F(PipelineTest, MissingParametersAreReportedOrThrown) {
    Run run(*this);
    // Uses up the daily global state event, which would otherwise come first in the text checked
    // below.
    run.Log(GameEndedEvent());
    const std::string missing = run.Log(SewnEvent());
    EXPECT_TRUE(
        missing.starts_with("requiredParamMissing MissingEventName=sewn MissingParamName=Garment"))
        << missing;
    // The incomplete event is still logged after the report about it.
    EXPECT_TRUE(missing.ends_with("\nsewn\n")) << missing;
    Run strict(*this, EventLogger::MissingParameters::Thrown);
    EXPECT_THROW(strict.Log(SewnEvent()), std::logic_error);
}

TEST_F(PipelineTest, GlobalStateIsLoggedDailyAndAfterChanges) {
    {
        Run run(*this);
        const Connection first = run.globalState.Register(user),
                         second = run.globalState.Register(lives);
        // "sleep" was never added as a global parameter in the fixture, so it can't be registered.
        EXPECT_THROW((void)run.globalState.Register(Parameter("sleep", {1})), std::logic_error);
        // The first event of the day is preceded by the full state. The user id is personal and
        // appears masked.
        EXPECT_EQ(run.Log(GameEndedEvent()),
                  "globalState userId=*** isFullGlobalState=true lives=3\ngameEnded\n");
        EXPECT_TRUE(uploader.last.Find("globalStateId"));
        const std::string id = run.globalState.CurrentId();
        // Nothing has changed and the day is the same, so no state is logged and the id stays.
        EXPECT_EQ(run.Log(GameEndedEvent()), "gameEnded\n");
        EXPECT_EQ(run.globalState.CurrentId(), id);
        lives.value = {2};
        // Only the changed parameter is logged, marked as not full, and the state gets a new id.
        EXPECT_EQ(run.Log(GameEndedEvent()),
                  "globalState isFullGlobalState=false lives=2\ngameEnded\n");
        EXPECT_NE(run.globalState.CurrentId(), id);
        lives.value = {};  // counts as 0
        EXPECT_EQ(run.Log(GameEndedEvent()),
                  "globalState isFullGlobalState=false lives=0\ngameEnded\n");
    }
    Run next(*this);
    const Connection onlyOne = next.globalState.Register(lives);
    // The new run knows the state that the earlier one logged. It is still the same day and lives
    // still counts as 0, so there is nothing to log.
    EXPECT_EQ(next.Log(GameEndedEvent()), "gameEnded\n");
    // From 23:59 to midnight: the full state is due again although no value has changed.
    timestamps.now = timestamps.now + TimeSpan::FromSeconds(60);
    EXPECT_EQ(next.Log(GameEndedEvent()),
              "globalState userId=*** isFullGlobalState=true lives=0\ngameEnded\n")
        << "includes parameters that are no longer registered";
}

TEST_F(PipelineTest, DefinitionsSurviveTheirFileAndMustBeComplete) {
    const TemporaryFolder folder;
    ASSERT_TRUE(definitions.WriteToDisk(folder / "events.json"));
    const auto read = EventDefinitionRepository::LoadFromDisk(folder / "events.json", classes);
    EXPECT_EQ(JsonSerializer::Encode(read), JsonSerializer::Encode(definitions));
    EXPECT_EQ(read.GetEventDefinition("clientDevice").eventModule, "analytics/pipeline");
    // A copy, so that the extra parameter doesn't affect the check with an extra event class
    // further down.
    EventClasses withCoins = classes;
    withCoins.AddGlobalState({"coins", ParameterType::Int});
    // The file was written before "coins" existed. Loading compares it with the registered classes
    // and throws if something lacks a definition.
    EXPECT_THROW(EventDefinitionRepository::LoadFromDisk(folder / "events.json", withCoins),
                 std::runtime_error);
    classes.Add<ClientErrorEvent>();
    EXPECT_THROW(EventDefinitionRepository::LoadFromDisk(folder / "events.json", classes),
                 std::runtime_error);
    // A file that doesn't exist ends in the same type of exception as an incomplete one.
    EXPECT_THROW(EventDefinitionRepository::LoadFromDisk(folder / "none.json", classes),
                 std::runtime_error);
}

TEST_F(PipelineTest, SessionsFollowEachOther) {
    SessionIdRepository sessions;
    EXPECT_EQ(sessions.GetPreviousSessionId(), "");
    sessions.NewSession();
    const std::string first = sessions.GetCurrentSessionId();
    // The length of a UUID written with hyphens: 32 digits and 4 hyphens.
    EXPECT_EQ(first.size(), 36u);
    sessions.NewSession();
    EXPECT_EQ(sessions.GetPreviousSessionId(), first);

    // The real repository, hiding the fake one of the fixture. With nothing stored it returns 0.
    const TimestampRepository timestamps;
    EXPECT_EQ(timestamps.GetPersistedLastActiveTimestamp(), 0);
    // A decimal comma is read like a point, and text that isn't a number gives 0.
    for (const auto& [stored, seconds] : {std::pair("12,5", 12.5), {"soon", 0.0}}) {
        KorvanePlayerPrefs::SetString("KorvaneAnalyticsLastActiveTimestamp", stored);
        EXPECT_EQ(timestamps.GetPersistedLastActiveTimestamp(), seconds);
    }
}

TEST_F(PipelineTest, UnregisteredSessionIsKeptForTheNextOne) {
    Run run(*this);
    InstallId installId;
    {
        UnregisteredDeviceSession session(timestamps, installId, run.logger);
        session.ResetSession("first");
        for (const int seconds : {5, 5, 2}) {
            timestamps.now = timestamps.now + TimeSpan::FromSeconds(seconds);
            run.logger.LogEvent(GameEndedEvent());
        }
        // From here on the device is registered, so neither the event below nor the second before
        // it may be added to the session.
        installId.Set("me");
        timestamps.now = timestamps.now + TimeSpan::FromSeconds(1);
        run.logger.LogEvent(GameEndedEvent());
        KorvanePlayerPrefs::OnFrameEnd();
    }
    const UnregisteredDeviceSession next(timestamps, installId, run.logger);
    // Three ended games and the global state logged before the first make 4 events. The duration
    // is 5 + 5 + 2 = 12 seconds, read back by a new object from what the first one stored.
    EXPECT_EQ(JsonSerializer::Encode(next.GetSessionInfo()),
              R"({"sessionId":"first","summedCount":4,"events":{"gameEnded":3,"globalState":1},)"
              R"("sessionDuration":12})");
}

TEST(ClientDeviceEventUtils, ConvertsHostFactsToEventValues) {
    using Utils = ClientDeviceEventUtils;
    // The system name alone says Android; the device name makes the difference.
    EXPECT_EQ(Utils::GetOperatingSystem("Android 9", "Amazon Tab"), "FIREOS");
    EXPECT_EQ(Utils::GetOperatingSystem("Debian Linux", ""), "LINUX");
    EXPECT_EQ(Utils::GetOperatingSystem("Plan 9", ""), "UNKNOWN");
    // Offsets are given in seconds and cut to whole hours towards zero: 5.5 hours become "+05" and
    // -3.5 become "-03". Half an hour below zero ends as "+00", with a plus sign.
    for (const auto& [hours, text] :
         {std::pair(1.0, "+01"), {-5.0, "-05"}, {5.5, "+05"}, {-3.5, "-03"}, {-0.5, "+00"}})
        EXPECT_EQ(Utils::GetTimezoneOffset(hours * 3600), text);
    // Numbers 41 and 42, after the last Chinese entry tested here, both give English.
    for (const auto& [language, code] :
         {std::pair(0, "af"), {18, "hu"}, {40, "zh"}, {41, "en"}, {42, "en"}})
        EXPECT_EQ(Utils::GetDeviceLanguageCode(language), code);
}

TEST(EventPanel, ListsTheNewestFirstWhileItIsOpen) {
    RecordingAnalytics analytics{[](EventClasses& events) { events.Add<SewnEvent>(); }};
    EventView view;
    EventViewController controller(view, analytics);
    SewnEvent sewn;
    sewn.Garment = "hat";
    // Logged before the panel is shown, so it is missing from the count of 3 below.
    analytics.LogEvent(sewn);
    controller.Show();
    for (int i = 0; i < 3; ++i) analytics.LogEvent(sewn);
    EXPECT_EQ(view.EventCountLabel(), "Events: 3");
    ASSERT_EQ(view.EventList().size(), 3u);
    // The number counts from the oldest listed event, so the newest comes first with the highest
    // one.
    EXPECT_EQ(view.EventList()[0].Title(), "3 - sewn");
    EXPECT_EQ(view.EventList()[0].Lines(),
              (std::vector<std::string>{"Encoded:", "Garment = hat",
                                        "Buttons = ", "Finished = ", "Named:"}));
    // After closing, the view keeps its contents but takes no more events.
    view.OnClose.Raise();
    analytics.LogEvent(sewn);
    EXPECT_EQ(view.EventCountLabel(), "Events: 3");
}
