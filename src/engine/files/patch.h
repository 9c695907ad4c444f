// Patches that turn one text into the next. They are short: a number that changed in a long
// document takes a few dozen bytes.
#pragma once
#include <optional>
#include <string>
#include <string_view>

std::string CreatePatch(std::string_view before, std::string_view after);

// Returns the text after the patch, or nothing if the patch doesn't fit this text. Only for patches
// that are known to be intact, because a forged one may ask for any amount of memory.
std::optional<std::string> ApplyPatch(std::string_view before, std::string_view patch);
