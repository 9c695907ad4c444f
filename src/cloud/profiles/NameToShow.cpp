#include "NameToShow.h"

#include "engine/text/text_marks.h"
#include "foundation/text/utf8.h"

std::string NameToEdit(std::string_view name) {
    std::u32string letters;
    while (!name.empty()) {
        const char32_t letter = TakeLetter(name);
        letters += IsControl(letter) ? U' ' : letter;
    }
    return ToUtf8(letters);
}

std::string NameToShow(std::string_view name) {
    constexpr int longest = 20;  // as many as can be typed: see ProfileEditView.json
    const std::string_view first = FirstLetters(name, longest);
    return EscapeMarks(NameToEdit(first)) + (first.size() < name.size() ? "…" : "");
}
