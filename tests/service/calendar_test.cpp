#include "cloud/requests/Endpoints.h"
#include "cloud/requests/FeatureRecords.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"
#include "foundation/time/fake_calendar.h"
#include "service/CalendarFile.h"
#include "service/Page.h"
#include "service/Sqlite.h"
#include "service/Subject.h"

#include <algorithm>
#include <gtest/gtest.h>

void AddCalendar(Subject& subject);

// ---------------------------------------------------------------- files
TEST(CalendarFile, RejectsInvalidSchedules) {
    const struct {
        const char *text, *fault;
    } cases[] = {
        {R"({ first: "2026-01-05 08:00", every: "7d", lasts: "6d 23h", minDuration: "30m" })", ""},
        {R"({ first: "2026-01-05 08:00" })", ""},
        {R"({ first: "2026-01-05 08:00", every: "7d", lasts: "7d 1s" })", "longer"},
        {R"({ first: "2026-01-05 08:00", every: "7d" })", "never ends"},
        {R"({ every: "7d", lasts: "7d" })", "first"},
        {R"({ first: "2026-13-05 08:00" })", "first"},
        {R"({ first: "2026-01-05 08:00", lasts: "7 days" })", "lasts"},
        {R"({ first: "2026-01-05 08:00", lasts: "-7d" })", "lasts"},
        {R"({ first: "2026-01-05 08:00", lasst: "7d" })", "lasst"},
        {R"({ first: "2026-01-05 08:00", runs: ["plum"] })", "table"},
    };
    for (const auto& [text, fault] : cases) {
        const std::string found = CalendarFile::FindError(text);
        EXPECT_EQ(found.empty(), !*fault) << text << ": " << found;
        EXPECT_TRUE(found.contains(fault)) << text << ": " << found;
    }
}

// ---------------------------------------------------------------- the service
namespace {
// Runs the calendar without the rest of the service.
struct CalendarTest : testing::Test, Subject {
    CalendarTest() {
        fileRoots.content = folder.path;
        Write("rush", R"({ first: "2026-01-05 08:00", every: "7d", lasts: "7d", maxDuration: "3d",
                           runs: [{ prize: 1 }, { prize: 2 }] })");
        Write("cup", R"({ first: "2026-01-05 08:00", every: "7d", lasts: "5d", metaVersion: 2 })");
        AddCalendar(*this);
    }
    void Write(const std::string& path, std::string_view text) {
        ASSERT_TRUE(
            FileSystem::WriteAllBytes(folder / ("Service/Calendar/" + path + ".json"), text));
    }

    // A line for each run, such as: available rush-1 {"prize":1}
    std::string Lists(std::vector<std::string> running = {}, bool beginsByItself = true) {
        const FeaturesGetParameters asked{
            .AcceptedVersions = {{{"rush", 1}, {"cup", 2}, {"offer", 1}}},
            .TargetingParameters =
                beginsByItself ? Json::Table({}) : Json::Table({{"calendar", "off"}}),
            .Running = std::move(running)};
        const auto lists = JsonSerializer::HashtableToObject<FeaturesGetResult>(
            answer(CallerWith(JsonSerializer::ObjectToHashtable(asked))));
        std::string text;
        for (const auto& [name, list] : {std::pair{"available", lists->Available},
                                         {"upcoming", lists->Upcoming},
                                         {"unavailable", lists->Unavailable},
                                         {"unsupported", lists->Unsupported}})
            for (const FeatureDTO& one : list.value())
                text += Format("{0} {1} {2}\n", name, one.Id, JsonSerializer::Encode(one.Meta));
        return text;
    }
    std::string Do(std::string_view name, std::string_view words = "") {
        const auto action = std::ranges::find(actions, name, &ServiceAction::name);
        const Outcome outcome = action->run(CallerWith(nobody), words);
        return outcome ? *outcome : "failed: " + outcome.error();
    }
    Caller CallerWith(const Json& body) {
        return {"", "", "", std::int64_t(DateTimeExtensions::ToUtcEpoch(calendar.now)), body, data};
    }
    void Pass(double days) { calendar.now = calendar.now + TimeSpan::FromDays(days); }

    // The functions that the service offers to its subjects.
    void CreateTable(std::string_view name, std::string_view columns) override {
        data.AddTable(name, columns);
    }
    void Index(std::string_view, std::string_view) override {}
    void OnServiceStart(std::function<void(Database&)>) override {}
    void AddRawEndpoint(std::string_view, AuthenticationMode,
                        std::function<Json(const Caller&)> function) override {
        answer = std::move(function);
    }
    void AddAction(ServiceAction action) override { actions.push_back(std::move(action)); }
    void Post(std::string, PathHandler) override {}
    void Get(std::string, PathHandler) override {}
    void GetForOwner(std::string, PathHandler) override {}
    void Put(std::string, PathHandler) override {}
    void Count(std::string, std::function<std::int64_t(Database&)>) override {}
    void ShowOnPage(Section) override {}
    void ShowFirstOnPage(Section) override {}
    void OnUserDeleted(Leaving) override {}
    void DeleteDataOf(Database&, const DeletedAccount&) override {}

    const TemporaryFolder folder;
    FakeCalendar calendar{DateTime::On(2026, 1, 5, 9)};
    Sqlite data{folder / "service.db"};
    const Json nobody;
    std::function<Json(const Caller&)> answer;
    std::vector<ServiceAction> actions;
};
}  // namespace

TEST_F(CalendarTest, RunsFollowEachOther) {
    EXPECT_EQ(Lists(), R"(available cup-1 {}
available rush-1 {"prize":1}
upcoming cup-2 {}
upcoming rush-2 {"prize":2}
)");
    Pass(5);
    EXPECT_EQ(Lists({"cup-1", "rush-1", "local-7"}), R"(available rush-1 {"prize":1}
upcoming cup-2 {}
upcoming rush-2 {"prize":2}
unavailable cup-1 {}
)") << "runs that are over must be listed, or they would count as cancelled";
    Pass(14);
    EXPECT_TRUE(Lists({"rush-1"}).contains("available rush-3 {\"prize\":1}"));
}

TEST_F(CalendarTest, KeepsSomeRunsFromNewDevices) {
    Write("rush", R"({ first: "2026-01-05 08:00", every: "7d", lasts: "7d", knownFor: "3d" })");
    CreateTable("devices", "id TEXT, first INT");
    data.Execute("INSERT INTO devices VALUES ('', ?)", CallerWith(nobody).now);
    Pass(2.9);
    EXPECT_FALSE(Lists().contains("rush"));
    Pass(0.2);
    EXPECT_TRUE(Lists().contains("available rush-1"));
}

TEST_F(CalendarTest, ScriptsOnlyGetRunsThatACommandHasStarted) {
    EXPECT_EQ(Lists({}, false), "");
    EXPECT_EQ(Lists({"rush-1"}, false), "available rush-1 {\"prize\":1}\n")
        << "a running one goes on";
    EXPECT_EQ(Do("Begin", "cup 3600"), "");
    EXPECT_TRUE(Lists({}, false).starts_with("available cup-begun-"));
}

TEST_F(CalendarTest, CommandsStartAndEndRuns) {
    EXPECT_EQ(Do("Begin", R"(rush 3600 {"prize": 9})"), "");
    std::string lists = Lists({"rush-1"});
    EXPECT_TRUE(lists.contains("{\"prize\":9}")) << lists;
    EXPECT_FALSE(lists.contains("rush-1 ")) << "games would ignore two runs of one type: " << lists;
    EXPECT_EQ(Do("Begin", "rush"), "") << "in the same second";
    lists = Lists();
    EXPECT_FALSE(lists.contains("{\"prize\":9}")) << lists;
    EXPECT_TRUE(lists.contains("available rush-begun-")) << lists;
    EXPECT_EQ(Do("End", "rush"), "");
    EXPECT_FALSE(Lists({"rush-1"}).contains("available rush")) << "until the next run";
    EXPECT_EQ(Do("End", "rush"), "failed: No run of \"rush\" is on");
    Pass(7);
    EXPECT_TRUE(Lists().contains("available rush-2"));

    for (const char* wrong : {"walk", "rush 0", "rush -5", "rush 5 [1]", "rush long"})
        EXPECT_TRUE(Do("Begin", wrong).starts_with("failed: ")) << wrong;
}

TEST_F(CalendarTest, SomeTypesCanHaveSeveralRunsAtOnce) {
    for (const char* name : {"offer/harbour", "offer/summer"})
        Write(name, R"({ first: "2026-01-05 08:00", every: "7d", lasts: "7d" })");
    EXPECT_EQ(Do("Begin", "offer/summer"), "");
    const std::string lists = Lists();
    for (const char* id : {"harbour-1", "summer-1", "summer-begun-"})
        EXPECT_TRUE(lists.contains(std::string("available ") + id)) << lists;

    EXPECT_TRUE(Do("Begin", "offer/new 60").contains("you must describe it"));
    EXPECT_EQ(Do("Begin", R"(offer/new 60 {"prize": 3})"), "");
    EXPECT_TRUE(Lists({}, false).contains("available new-begun-")) << Lists({}, false);
    EXPECT_TRUE(Lists().contains("available harbour-1")) << "the others go on";
    EXPECT_EQ(Do("End", "offer/new"), "");
    EXPECT_FALSE(Lists().contains("new-begun"));
}

TEST_F(CalendarTest, ListsComingRuns) {
    Write("party", R"({ first: "2026-01-06 20:00" })");
    EXPECT_EQ(Do("Calendar", "8"), R"(2026-01-05T08:00:00 2026-01-10T08:00:00 cup cup-1
2026-01-05T08:00:00 2026-01-12T08:00:00 rush rush-1
2026-01-06T20:00:00 - party party-1
2026-01-12T08:00:00 2026-01-17T08:00:00 cup cup-2
2026-01-12T08:00:00 2026-01-19T08:00:00 rush rush-2)");
    EXPECT_TRUE(Do("Calendar", "soon").starts_with("failed: "));
    EXPECT_FALSE(Lists().contains("unsupported cup"));
    EXPECT_TRUE(Lists().contains("unsupported party-1")) << "the game doesn't know it";
}
