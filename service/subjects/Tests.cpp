// Runs A/B tests: some players get other settings, and the page shows what each group does.
#include "boot/configuration/ConfigurationDocument.h"
#include "boot/configuration/ConfigurationSections.h"
#include "cloud/requests/AbTestRecords.h"
#include "cloud/requests/Endpoints.h"
#include "foundation/random/guid.h"
#include "foundation/text/format.h"
#include "service/Page.h"
#include "service/PlayerTests.h"

namespace {
// The events that the page compares.
constexpr struct {
    // The title heads a column on the page, and the event is matched against the names in the
    // table "records". ShowTest builds the headings and CountTestEvents the cells in the order of
    // this list, so the two stay in step.
    const char *title, *event;
} countedEvents[] = {{"levels won", "levelCompleted"},
                     {"lost", "levelFailed"},
                     {"tasks", "taskCompleted"},
                     {"bought", "purchaseSucceeded"}};

// Leaves out DefinitionHash, by which games find the code for a test. Only the game can compute it.
AbTestsGetResult TestsForCode(const Caller& caller) {
    // The list has to exist before the loop, which appends through it.
    AbTestsGetResult result{.Tests = {{}}};
    // Id and DefinitionName both carry the test's id. PublishId tells one run of a test from an
    // earlier run with the same id.
    for (const ServiceAbTest& test : PlayerTests::FindRunning(caller, PlayerTests::For::Code))
        result.Tests->push_back(
            {.Id = test.id,
             .PublishId = test.publish,
             .DefinitionName = test.id,
             .Group = AbTestGroupDTO{.Id = test.group,
                                     .Control = test.group == PlayerTests::control,
                                     .Config = Json::Table({}),
                                     .Name = test.group}});
    return result;
}

bool DoesTestRun(Database& data, const std::string& id) {
    // A test runs as long as its "ended" is 0. EndTest replaces that with a time.
    return !data.Query("SELECT id FROM tests WHERE id = ? AND ended = 0", id).empty();
}

Outcome BeginTest(const Caller& caller, const std::string& id, const std::string& section,
                  const std::string& members) {
    // The checks come before the insertion, so a refused test leaves no row behind.
    if (id.empty()) return std::unexpected("A test needs an id");
    // An id can be used again once its test has ended. Two running tests must not share one,
    // because EndTest finds its row by the id alone and would end both.
    if (DoesTestRun(caller.data, id))
        return std::unexpected(Format("The test \"{0}\" is already running", id));
    // This stays empty for a test of the game's code. ShowTest recognises such a test by its empty
    // section.
    std::string kept;
    if (!section.empty()) {
        if (members.empty())
            return std::unexpected("The group \"changed\" needs members for this section");
        // The section is stored as parsed and encoded again, not as it was typed. Members that
        // can't be parsed give the caller an error instead.
        const auto change = ConfigurationDocument::Change(section, members);
        if (!change) return std::unexpected(change.error());
        kept = JsonSerializer::Encode(*change->Find(section));
    }
    // The values follow the order of the columns in AddTests. The last one, 0, marks the test as
    // running.
    caller.data.Execute("INSERT INTO tests VALUES (?, ?, ?, ?, ?, 0)", NewGuid(), id, section, kept,
                        caller.now);
    return "";
}

Outcome EndTest(const Caller& caller, const std::string& id) {
    // The end is at least one second after the beginning, even if the clock was set back: with
    // began = 1000 and now = 990, ended becomes 1001. If no row changes, there was no such test to
    // end.
    if (!caller.data.Execute(
            "UPDATE tests SET ended = max(?, began + 1) WHERE id = ? AND ended = 0", caller.now,
            id))
        return std::unexpected(Format("There is no running test \"{0}\"", id));
    return "";
}

std::vector<std::string> CountTestEvents(Database& data, const std::string& publish,
                                         const Row& test, const std::string& group) {
    // Counts events, not devices: a device that won ten levels adds ten. Only events since the
    // device joined its group count and, once the test has ended, only those before the end. The
    // end is passed twice because 0 means that there is none, and "? = 0" then switches the limit
    // off.
    const auto count = [&](const std::string& event) {
        return data.Query(
            "SELECT count(*) FROM groups JOIN devices ON devices.id = device JOIN records ON "
            "records.install = devices.install WHERE publish = ? AND groups.name = ? AND "
            "records.name = ? AND NOT staging AND at >= since AND (? = 0 OR at < ?)",
            publish, group, event, test[4], test[4])[0][0];
    };
    // Counts the devices in the group even if they have no records yet, so it can be above 0 while
    // the events are at 0.
    const Json devices = data.Query("SELECT count(*) FROM groups WHERE publish = ? AND name = ?",
                                    publish, group)[0][0];
    std::vector<std::string> cells = {group, devices.AsText()};
    for (const auto& deed : countedEvents) cells.push_back(count(deed.event).AsText());
    return cells;
}

void ShowTest(Page& page, Database& data, const Row& test) {
    // The indexes follow the columns that ShowTests selects: publish, id, section, members, ended.
    const std::string id = test[1].Text(), section = test[2].Text();
    page.Text(Format("{0}{1}: {2}", id, test[4].Integer() ? " (ended)" : "",
                     section.empty() ? "for the game's code" : section + " " + test[3].Text()));
    std::vector<std::string> titles = {"group", "devices"};
    for (const auto& deed : countedEvents) titles.emplace_back(deed.title);
    std::vector<std::vector<std::string>> rows;
    // A test of a section gets a row for each group, "changed" first. A test of the game's code
    // gets only the control row. The string_view makes the comparison look at the text instead of
    // the pointers.
    for (const char* const group : {PlayerTests::changed, PlayerTests::control})
        if (!section.empty() || group == std::string_view(PlayerTests::control))
            rows.push_back(CountTestEvents(data, test[0].Text(), test, group));
    page.Table(titles, rows);
    // EndTest refuses a test that has ended, so only running ones offer the action.
    if (!test[4].Integer()) page.Action("EndTest", {id});
}

void ShowTests(Page& page, Database& data) {
    page.Title("A/B tests");
    // "ended > 0" is 0 for running tests, which puts them before the ended ones. Within both
    // parts, the latest come first.
    const auto tests = data.Query(
        "SELECT publish, id, section, members, ended FROM tests ORDER BY ended > 0, rowid DESC "
        "LIMIT 10");
    if (tests.empty()) page.Text("None yet. All players have the same settings.");
    for (const Row& test : tests) ShowTest(page, data, test);
    page.Action("Test");
}
}  // namespace

void AddTests(Subject& subject) {
    subject.CreateTable("tests",
                        "publish TEXT PRIMARY KEY, id TEXT, section TEXT, members TEXT, began INT, "
                        "ended INT DEFAULT 0");
    // The key gives a device at most one group in each run of a test. "since" is the moment from
    // which CountTestEvents counts its events.
    subject.CreateTable(
        "groups", "publish TEXT, device TEXT, name TEXT, since INT, PRIMARY KEY (publish, device)");
    subject.AddEndpoint(
        Endpoints::AbTestsGet,
        [](const Caller& caller, const AbTestsGetParameters&) -> Reply<AbTestsGetResult> {
            return TestsForCode(caller);
        });
    // Arguments that are left out reach BeginTest as empty strings, which it takes as a test of
    // the game's code.
    subject.ActionForAll(
        "Test",
        "Starts an A/B test. The group \"changed\" gets these members in a section of the "
        "settings. Without a section, the test is for the game's code",
        {{"id"}, {"section", ConfigurationSections::Names}, {"members"}},
        [](const Caller& caller, std::string id, std::optional<std::string> section,
           std::optional<RestOfLine> members) -> Outcome {
            return BeginTest(caller, id, section.value_or(""), members.value_or(RestOfLine()).text);
        });
    subject.ActionForAll("EndTest", "Ends an A/B test. All players get the common settings again",
                         {{"id"}},
                         [](const Caller& caller, std::string id) { return EndTest(caller, id); });
    subject.ShowOnPage(ShowTests);
}
