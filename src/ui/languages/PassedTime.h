// How long ago something happened, in everyday words.
#pragma once
#include <optional>
#include <string>

struct DateTime;

// "2 hours ago", in the player's language; empty after 31 days. Times in the future are "just now",
// because a service's clock may be ahead.
std::optional<std::string> FormatPassedTime(const DateTime& since);
