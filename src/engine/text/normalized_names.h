// Names as people read them.
#pragma once
#include <string>
#include <string_view>

// Gives the same text for names that people can't tell apart: capitals, wide letters, extra blanks
// and invisible letters make no difference.
std::string NormalizeName(std::string_view name);

// Chinese characters, kana and hangul count as two letters, because they say as much.
int ReadingLength(std::string_view name);

// A name without any letter or digit can't be read aloud.
bool HasLetterOrDigit(std::string_view text);
