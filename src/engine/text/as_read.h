// Names as people read them.
#pragma once
#include <string>
#include <string_view>

// The same for two names that nobody would tell apart: capitals, wide letters and blanks count for
// nothing, nor does what can't be seen.
std::string AsRead(std::string_view name);

// A Chinese sign, a kana or a hangul says as much as two letters.
int LengthAsRead(std::string_view name);

// Without one, a name can't be read aloud.
bool HasLetterOrDigit(std::string_view text);
