/*
 * Plays the server's side of A/B testing and checks what the client logs, stores and sends back.
 * The fixture owns the faked service, the analytics and the mirrored state, and Start replaces
 * only the Client, so a test can go through several runs of the program with the same stored
 * state. Refresh supplies a list of tests and returns a digest of the logged events. Tests in that
 * list are activated by their listener, or without one for a control group, while server-side
 * tests arrive in the metadata of other responses.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "analytics/groups/AbTestSystem.h"
#include "cloud/client/TargetingParametersHandler.h"
#include "cloud/requests/ConfigurationRecords.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/ProfileRecords.h"
#include "cloud/requests/faked_service.h"
#include "cloud/sync/NoSynchronizer.h"
#include "foundation/console/commands.h"
#include "foundation/files/hash.h"
#include "foundation/text/strings.h"

#include <gtest/gtest.h>

namespace {
struct ExampleMeta {
    // Differs from the 7 that the fixture's Test puts into its config, so the two can be told
    // apart.
    int amount = 1;
    void Members(MemberList& m) { m("amount", amount); }
};
struct NestedMeta {
    std::vector<ExampleMeta> list;
    std::optional<double> share;
    ExampleMeta one;
    std::string text;
    std::int64_t big = 0;
    float half = 0;
    bool isOn = false;
    void Members(MemberList& m) {
        m("list", list);
        m("share", share);
        m("one", one);
        m("text", text);
        m("big", big);
        m("half", half);
        // The listed name counts for the type's description, not the field's name. The capital
        // also shows the sort order, as Z comes before all lower-case names.
        m("Z", isOn);
    }
};

// The version and the display name go into the type id, so changing either one changes the hash.
struct ExampleTest : AbTestDefinition<ExampleMeta> {
    int GetVersion() const override { return 3; }
    std::string GetDisplayName() const override { return "Example"; }
    std::string GetConversionDescription() const override { return "bought"; }
};

struct ExampleListener : AbTestListener<ExampleMeta> {
    using AbTestListener::AbTestListener;
    void TestReceived(const AbTest& test) override {
        heard += "received ";
        // A test that the listener doesn't activate stays pending and is offered again on the next
        // refresh.
        if (activates) abTestModel_.ActivateTest(test);
    }
    void TestEnded(const AbTest& test) override {
        heard += "ended ";
        abTestModel_.DeactivateTest(test);
    }
    void TestChanged(const AbTestChange& change) override {
        heard += change.PreviousTest.Group.Id + ">" + change.NewTest.Group.Id + " ";
    }
    std::string heard;
    bool activates = true;
};

// Hands out the same state object on each call, so what one Client stores is still there for the
// next.
struct Mirror : IUserSettingsGetter<ActiveTestsPersistableState> {
    std::shared_ptr<ActiveTestsPersistableState> Get() const override { return state; }
    const std::shared_ptr<ActiveTestsPersistableState> state =
        std::make_shared<ActiveTestsPersistableState>();
};

struct AbTestsTest : testing::Test {
    AbTestsTest() { Start(); }

    // Starts the next run of the program.
    void Start() {
        // Destroys the old client before the new one is built. The assignment alone would build
        // the new one first, and both would exist for a while.
        client.reset();
        client = std::make_unique<Client>(*this);
    }
    AbTestDTO Test(const std::string& id, const std::string& group, bool isControl = false) const {
        // The version and hash match the fixture's definition, which is how the client can
        // recognise the test as one it supports.
        return {.Id = id,
                .PublishId = "p",
                .DefinitionVersion = 3,
                .DefinitionHash = definition.GetTypeId(),
                .Group = AbTestGroupDTO{
                    .Id = group, .Control = isControl, .Config = Json::Table({{"amount", 7}})}};
    }
    // Refreshes the tests, and returns the events that this logs.
    std::string Refresh(std::optional<std::vector<AbTestDTO>> tests, int code = 0) {
        // The answer must be in place before the request runs. Without a value, tests means an
        // answer that has no list, which is different from an empty list.
        service.Answer(Endpoints::AbTestsGet, {std::move(tests)}, code);
        RunToEnd(client->system.abTestModel.RefreshAbTests());
        return LoggedTests();
    }
    // The names and values of the logged events, without publish ids, stacks and JSON documents.
    // Stacks and documents can have several lines, but only lines with events start with a
    // lower-case letter.
    std::string LoggedTests() {
        std::string told;
        // Needs a name of its own, because the lines and words below are views into it.
        const std::string all = analytics.Text();
        for (const std::string_view line : Split(all, '\n')) {
            if (line.empty() || !std::islower(line[0])) continue;
            for (const std::string_view word : Split(line, ' ')) {
                // For a word without "=", find returns npos, and adding 1 wraps it to 0. Zero
                // therefore means that the word has no name and value.
                const std::size_t value = word.find('=') + 1;
                const std::string_view name = word.substr(0, value);
                // A word without "=" is kept only at the start of its line, where it is the
                // event's name. Elsewhere it is the rest of a value that contains spaces, and is
                // dropped.
                if (!value && word.data() != line.data()) continue;
                if (name == "DashboardPublishId=" || name == "stackTrace=" || name == "data1=")
                    continue;
                // Values follow a space and a new event follows "; ", so the lines "e x=1 y=2" and
                // "f" become "e 1 2; f".
                told += value ? " " : told.empty() ? "" : "; ";
                told += word.substr(value);
            }
        }
        return told;
    }
    std::string Mirrored() const { return JsonSerializer::Encode(mirror.state->ActiveTests); }

    struct Client {
        explicit Client(AbTestsTest& test)
            : core(test.service.MakeCore()),
              system(test.analytics, test.targeting, core.cloudResponseEvents, core.requestBuilder,
                     test.mirror, requests, test.runs, commands) {
            test.service.LetSign(core);
        }
        // The order of these members matters: requests is built from core, and system from all
        // three before it. Destruction runs the other way round, so system goes first.
        Commands commands;
        KorvaneGwsCoreSystem core;
        RequestFactory requests{core.cloudRequestRunner};
        AbTestSystem system;
    };

    const ExampleTest definition;
    FakedService service;
    NoSynchronizer runs;
    TargetingParametersHandler targeting;
    RecordingAnalytics analytics{ab_tests::AddEvents};
    Mirror mirror;
    // Comes last so that it is destroyed before the members it was built from.
    std::unique_ptr<Client> client;
};
}  // namespace

TEST_F(AbTestsTest, TypeIdIsTheHashOfTheMembers) {
    ExampleMeta example;
    EXPECT_EQ(DefinitionOfSettings(memberType<ExampleMeta>, &example), "ExampleMeta-amount-Int32-");
    // The hashed text is the version 3, the name Example and the description of the settings,
    // joined without separators.
    EXPECT_EQ(definition.GetTypeId(),
              ToHex(ComputeHash(HashKind::Sha256, "3ExampleExampleMeta-amount-Int32-")));
    NestedMeta nested;
    // The members of all the types are sorted together by name: Z, amount, amount, big, half,
    // list, one, share, text. The amount appears twice because both list and one lead to
    // ExampleMeta.
    EXPECT_EQ(DefinitionOfSettings(memberType<NestedMeta>, &nested),
              "NestedMeta-Z-Boolean-ExampleMeta-amount-Int32-ExampleMeta-amount-Int32-"
              "NestedMeta-big-Int64-NestedMeta-half-Single-NestedMeta-list-List`1-"
              "NestedMeta-one-ExampleMeta-NestedMeta-share-Nullable`1-NestedMeta-text-String-");
}

TEST_F(AbTestsTest, ListenerDecidesWhenItsTestIsActivated) {
    ExampleListener listener(client->system.abTestModel, definition);
    // A definition can have only one listener at a time.
    EXPECT_THROW(ExampleListener(client->system.abTestModel, definition), std::invalid_argument);
    // There is no active test yet that a conversion could belong to.
    EXPECT_THROW(listener.ReportTestConversionEvent(), std::logic_error);
    listener.activates = false;
    EXPECT_EQ(Refresh({{Test("t", "a")}}), "abTestReceived t a client");
    EXPECT_EQ(Refresh({{Test("t", "a")}}), "") << "it waits to be activated";
    listener.activates = true;
    EXPECT_EQ(Refresh({{Test("t", "a")}}), "abTestActivated t a");
    // The listener heard of the test on all three refreshes, although its arrival was logged only
    // on the first.
    EXPECT_EQ(std::exchange(listener.heard, ""), "received received received ");
    EXPECT_EQ(listener.GetMetaData()->amount, 7);
    listener.ReportTestConversionEvent();
    EXPECT_EQ(LoggedTests(), "abTestConversion t a bought");
    EXPECT_EQ(Mirrored(), R"([{"InstanceId":"t","GroupId":"a"}])");

    // The test is already active in group a, so the first entry moves it to b, and the second is
    // reported as a duplicate. The event names the new group before the old one.
    EXPECT_EQ(Refresh({{Test("t", "b"), Test("t", "a")}}),
              "clientError ReceivedDuplicateAbTestFromServer t; abTestGroupChanged t b a")
        << "the first one wins";
    EXPECT_EQ(service.LastRequest(Endpoints::AbTestsGet).Running, std::vector<std::string>{"t"});
    EXPECT_EQ(service.LastRequest(Endpoints::AbTestsGet).SupportedHashes,
              std::vector{definition.GetTypeId()});
    // Neither a missing list nor an error code ends the running test. Only the successful answer
    // with an empty list further down does that.
    EXPECT_EQ(Refresh({}) + Refresh({{}}, -1), "") << "there was no usable answer";
    EXPECT_TRUE(listener.IsTestActive());
    EXPECT_EQ(Refresh({{}}), "abTestDeactivated t b endedByServer");
    EXPECT_EQ(listener.heard, "a>b ended ");
    EXPECT_FALSE(listener.GetMetaData());
}

TEST_F(AbTestsTest, ControlGroupIsActivatedWithoutItsListener) {
    {
        const ExampleListener listener(client->system.abTestModel, definition);
        // For a control group the client activates the test itself, so the listener's record stays
        // empty.
        EXPECT_EQ(Refresh({{Test("t", "c", true)}}),
                  "abTestReceived t c client; abTestActivated t c");
        EXPECT_EQ(Refresh({{Test("t", "c", true)}}), "");
        EXPECT_EQ(listener.heard, "");
    }
    Start();  // an update has removed the test's code
    // With no listener left, t is first dropped as unsupported, then received afresh and activated
    // because it is a control group. For u, which isn't one, the missing listener is an error.
    EXPECT_EQ(Refresh({{Test("t", "c", true), Test("u", "a")}}),
              "abTestDeactivated t c unsupportedOnClient; abTestReceived t c client; "
              "abTestActivated t c; abTestReceived u a client; "
              "clientError TestReceivedForNonSupportedResponder u");
    // The test t was dropped before the request was put together, so it isn't sent as running.
    EXPECT_EQ(service.LastRequest(Endpoints::AbTestsGet).Running, std::vector<std::string>());
    // Here u was received but not activated, and t is already active.
    EXPECT_THROW(client->system.abTestModel.DeactivateTest({.Id = "u"}), std::logic_error);
    EXPECT_THROW(client->system.abTestModel.ActivateTest({.Id = "t"}), std::logic_error);
}

TEST_F(AbTestsTest, InfoRequestSendsActiveTestIdsAndFields) {
    PersistableStateHandler state(mirror);
    // The id goes straight into the stored state, without any listener, and that is enough for the
    // request to send it.
    state.AddActivatedAbTest({.Id = "t"});
    const AbTestListenerRegistry listeners;
    AbTestRequestFactory factory(targeting, state, listeners, service.requests);
    RunToEnd(factory.GetAbTestsInfoRequest({"groups"}).Execute());
    EXPECT_EQ(service.LastRequest(Endpoints::AbTestsInfo).Ids, std::vector<std::string>{"t"});
    EXPECT_EQ(service.LastRequest(Endpoints::AbTestsInfo).Fields,
              std::vector<std::string>{"groups"});
}

TEST_F(AbTestsTest, ServerSideTestsAreReportedOnce) {
    // Acts as a response from the endpoint at the path, with the given metadata, and returns the
    // events that this logs.
    const auto answer = [this](std::string_view path, const char* metaData) {
        client->core.cloudResponseEvents.MetaDataReceived.Raise(
            JsonSerializer::Decode<Json>(metaData).value(), path);
        return LoggedTests();
    };
    constexpr std::string_view settings = Endpoints::ConfigurationGet.path, features = "/f";
    constexpr const char* a = R"({"abTests":[{"testId":"t","groupId":"a","config":"Shop"}]})";
    EXPECT_EQ(answer(settings, a), "abTestReceived t a server Shop");
    // Neither the same test again nor metadata without tests from another endpoint changes
    // anything.
    EXPECT_EQ(answer(settings, a) + answer(features, R"({"more":1})"), "");
    // Values of the wrong shape are ignored. They don't end the test either, since the next run
    // still sends it.
    for (const char* const odd : {R"({"abTests":null})", R"({"abTests":[1]})", R"({"abTests":{}})"})
        EXPECT_EQ(answer(settings, odd), "") << odd;

    Start();
    RunToEnd(client->requests.Create(Endpoints::ConfigurationGet, {}).Execute());
    // Returns the tests in the body of the last request, or "none" if the body has no such member,
    // which is different from an empty list.
    const auto sent = [this] {
        const Json body = JsonSerializer::Decode<Json>(*service.web.sent.back().body).value();
        const Json* const tests = body.Find("abTests");
        return tests ? JsonSerializer::Encode(*tests) : "none";
    };
    EXPECT_EQ(sent(), R"([{"assetbundle":null,"config":"Shop","groupId":"a","publishId":"",)"
                      R"("scheduledFeature":null,"testId":"t"}])");
    RunToEnd(client->requests.Create(Endpoints::AssetBundlesGet, {}).Execute());
    EXPECT_EQ(sent(), "[]") << "another endpoint has reported it";
    RunToEnd(client->requests.Create(Endpoints::GetProfile, {}).Execute());
    EXPECT_EQ(sent(), "none");

    // The endpoint that reported the test last takes it over. From here on, an empty list from the
    // settings no longer ends it.
    EXPECT_EQ(answer(features, R"({"abTests":[{"testId":"t","groupId":"b"}]})"),
              "abTestGroupChanged t b a");
    EXPECT_EQ(answer(settings, R"({"abTests":[]})"), "") << "it belongs to the other endpoint now";
    EXPECT_EQ(Mirrored(), R"([{"InstanceId":"t","GroupId":"b"}])");
    // The same metadata had no effect above, but now it comes from the endpoint that the test
    // belongs to, so the missing list ends it.
    EXPECT_EQ(answer(features, R"({"more":1})"), "abTestDeactivated t b endedByServer");
}
