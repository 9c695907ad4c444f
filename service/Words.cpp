#include "Words.h"

#include "engine/text/normalized_names.h"
#include "foundation/text/utf8.h"

// In the game's languages with spaces between words, letters take two bytes at most.
static bool IsInWord(std::string_view letter) {
    return letter.size() < 3 && HasLetterOrDigit(letter);
}
static std::string_view LastCharacter(std::string_view text) {
    std::size_t start = text.size();
    while (start > 0 && IsContinuationByte(text[--start])) {
    }
    return text.substr(start);
}
static bool AreInSameWord(std::string_view before, std::string_view after) {
    return IsInWord(LastCharacter(before)) && IsInWord(FirstLetters(after, 1));
}

bool HasWord(std::string_view text, std::string_view word) {
    for (std::size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1))
        if (!AreInSameWord(text.substr(0, at), word) &&
            !AreInSameWord(word, text.substr(at + word.size())))
            return true;
    return false;
}

std::string_view LastLetterOf(std::string_view text) {
    while (!text.empty() && !HasLetterOrDigit(LastCharacter(text)))
        text.remove_suffix(LastCharacter(text).size());
    return LastCharacter(text);
}
