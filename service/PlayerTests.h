// Tests in which some players get other settings than the rest: who is in which group.
#pragma once
#include "Subject.h"

struct PlayerTest {
    std::string id;
    std::string publish;  // one of a kind: an id may be used again
    std::string section;  // of the settings; none: the test is for code of the game
    Json members;         // what the group "changed" gets in there
    std::string group;
};

namespace PlayerTests {
enum class For : std::uint8_t { Settings, Code };

inline constexpr const char *changed = "changed", *control = "control";

// Those that run now, the oldest first. Whoever asks for the first time is dealt a group: in turn,
// so that they stay alike in size.
std::vector<PlayerTest> Of(const Caller& caller, For what);
}  // namespace PlayerTests
