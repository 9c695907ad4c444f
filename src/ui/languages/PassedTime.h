// How long ago something was, as people say it.
#pragma once
#include <optional>
#include <string>

struct DateTime;

// "2 hours ago", in the player's language; nothing for more than 30 days. What the clock of a
// service puts into the future is just now.
std::optional<std::string> TellPassedTime(const DateTime& since);
