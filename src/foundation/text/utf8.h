// Letters of a text in UTF-8.
#pragma once
#include <string>
#include <string_view>

// Takes the first letter off the text. A broken byte counts as the replacement character.
char32_t TakeLetter(std::string_view& text);

std::string ToUtf8(std::u32string_view letters);

// It isn't a letter but a command to whoever shows it: a new line, another direction.
bool IsControl(char32_t letter);
bool IsBlank(char32_t letter);  // of any width
// For what players type: keyboards put blanks around what they propose, Japanese ones wide ones.
std::string_view WithoutBlanksAround(std::string_view text);

// Letters may be several bytes long; those after the first one look like this.
constexpr bool ContinuesLetter(char byte) { return (byte & 0xC0) == 0x80; }
int CountLetters(std::string_view text);
// All of it if it has no more.
std::string_view FirstLetters(std::string_view text, int count);
