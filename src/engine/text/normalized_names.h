// Names as people read them.
#pragma once
#include <string>
#include <string_view>

// Gives the same text for names that people take for the same: capitals, wide letters, extra blanks
// and invisible letters make no difference.
std::string NormalizeName(std::string_view name);

// Counts letters. Chinese characters, kana and hangul count as two, because names need fewer of
// them.
int ReadingLength(std::string_view name);

// A name without any letter or digit can't be read aloud.
bool HasLetterOrDigit(std::string_view text);
