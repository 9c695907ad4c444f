// Letters of a text in UTF-8.
#pragma once
#include <string>
#include <string_view>

// Takes the first letter off the text. A broken byte counts as the replacement character.
char32_t TakeLetter(std::string_view& text);

std::string ToUtf8(std::u32string_view letters);
