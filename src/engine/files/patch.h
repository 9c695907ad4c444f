// What leads from one text to the next, in few bytes: a number that changed in a long document
// takes some twenty.
#pragma once
#include <optional>
#include <string>
#include <string_view>

std::string PatchBetween(std::string_view before, std::string_view after);

// The text after it. Only for patches that are known to be whole: one that was made up may ask for
// any amount of memory. None when it belongs to another text.
std::optional<std::string> Patched(std::string_view before, std::string_view patch);
