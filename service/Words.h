// Finds words in what players write.
#pragma once
#include <string_view>

// Looks for a whole word: "yellow" doesn't contain "yell". Japanese and Chinese have no spaces
// between words, so there the word may be anywhere. Pass both texts through NormalizeName first.
bool HasWord(std::string_view text, std::string_view word);

// The last letter or digit, without the punctuation after it. Empty if there is none.
std::string_view LastLetterOf(std::string_view text);
