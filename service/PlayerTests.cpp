#include "PlayerTests.h"

namespace {
std::string AssignGroup(const Caller& caller, const ServiceAbTest& test) {
    const std::int64_t before =
        caller.data.Query("SELECT count(*) FROM groups WHERE publish = ?", test.publish)[0][0]
            .Integer();
    // Without a section there are no settings to change, so everybody is in the control group.
    const bool isChanged = !test.section.empty() && before % 2 == 0;
    const char* const group = isChanged ? PlayerTests::changed : PlayerTests::control;
    caller.data.Execute("INSERT INTO groups VALUES (?, ?, ?, ?)", test.publish, caller.device,
                        group, caller.now);
    return group;
}
}  // namespace

std::vector<ServiceAbTest> PlayerTests::FindRunning(const Caller& caller, For what) {
    std::vector<ServiceAbTest> tests;
    for (const Row& row : caller.data.Query(
             "SELECT id, tests.publish, section, members, name FROM tests LEFT JOIN groups ON "
             "groups.publish = tests.publish AND device = ? WHERE ended = 0 AND (section = '') = ? "
             "ORDER BY tests.rowid",
             caller.device, what == For::Code)) {
        ServiceAbTest test{row[0].Text(), row[1].Text(), row[2].Text(),
                           JsonSerializer::Decode<Json>(row[3].Text()).value_or(Json()),
                           row[4].Text()};
        if (test.group.empty()) test.group = AssignGroup(caller, test);
        tests.push_back(std::move(test));
    }
    return tests;
}
