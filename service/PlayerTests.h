// A/B tests, in which some players get other settings: decides who is in which group.
#pragma once
#include "Subject.h"

struct ServiceAbTest {
    std::string id;
    std::string publish;  // unique, because a later test may have the same id
    std::string section;  // of the settings; empty if the test is for the game's code
    Json changes;         // what changes in that section for the group "changed"
    std::string group;
};

namespace PlayerTests {
enum class For : std::uint8_t { Settings, Code };

inline constexpr const char *changed = "changed", *control = "control";

// The tests that are running, the oldest first. In tests of settings, new callers are put into the
// two groups in turn, so that these stay about the same size.
std::vector<ServiceAbTest> FindRunning(const Caller& caller, For what);
}  // namespace PlayerTests
