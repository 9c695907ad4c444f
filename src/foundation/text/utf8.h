// Reads and writes texts in UTF-8 character by character.
#pragma once
#include <string>
#include <string_view>

// Removes the first character and returns it. An invalid byte gives the replacement character.
char32_t TakeLetter(std::string_view& text);

std::string ToUtf8(std::u32string_view letters);

// True for characters that control the display: a new line, another writing direction.
bool IsControl(char32_t letter);
bool IsBlank(char32_t letter);  // spaces of any width, and other characters that show nothing
// For texts that players type: keyboards add spaces around suggestions, and Japanese keyboards add
// wide spaces.
std::string_view TrimBlanks(std::string_view text);

// True for the bytes of a character after its first one.
constexpr bool IsContinuationByte(char byte) { return (byte & 0xC0) == 0x80; }
int CountLetters(std::string_view text);
// Returns the whole text if it has no more letters than this.
std::string_view FirstLetters(std::string_view text, int count);
