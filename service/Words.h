// Words in what players write.
#pragma once
#include <string_view>

// Not as a part of another word: "yellow" doesn't say "yell". Japanese and Chinese have no blanks
// between theirs, so there it may stand anywhere. Both texts come as AsRead gives them.
bool HasWord(std::string_view text, std::string_view word);

// The last one, wherever the signs behind it begin. Empty if there is none.
std::string_view LastLetterOf(std::string_view text);
