// Compares two wordings of a text: source and translation, or before and after a correction.
#pragma once
#include <string>
#include <string_view>
#include <vector>

// Both need the same placeholders, and the same spaces at their ends. Returns what is wrong, or an
// empty string.
std::string FindDifference(std::string_view wording, std::string_view other);

// Finds the removed text of which this one is a correction. Null if all of them are too different.
// Texts with other numbers, placeholders or negative words never match.
const std::string* FindOldWording(const std::string& text, const std::vector<std::string>& gone);
