#include "NameToShow.h"

#include "engine/text/text_marks.h"
#include "foundation/text/utf8.h"

std::string NameToShow(std::string_view name) {
    constexpr int longest = 20;  // as many as can be typed
    std::string_view first = FirstLetters(name, longest);
    const bool isCut = first.size() < name.size();
    std::u32string letters;
    while (!first.empty()) {
        const char32_t letter = TakeLetter(first);
        letters += IsControl(letter) ? U' ' : letter;
    }
    return WithoutMarks(ToUtf8(letters)) + (isCut ? "…" : "");
}
