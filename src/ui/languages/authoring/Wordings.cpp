/*
 * Decides whether two wordings belong together. FindDifference compares what must be equal in
 * both. FindOldWording uses it, along with numbers and negative words, to reject candidates, and
 * takes the one with the smallest edit distance from the rest. Distances count code points, so a
 * changed "é" is one change although it has two bytes.
 */
#include "Wordings.h"

#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"

#include <algorithm>
#include <numeric>
#include <regex>
#include <set>
#include <utility>

namespace {
// "{0} of {1}" has "{0}" and "{1}", in any order. Markup such as "<b>" counts as well.
std::multiset<std::string> FindPlaceholders(std::string_view text) {
    // A multiset, because the count matters: "{0} {0}" differs from "{0}". An opening bracket that
    // is never closed is ignored.
    std::multiset<std::string> found;
    for (const auto& [open, close] : {std::pair('{', '}'), {'<', '>'}, {'[', ']'}})
        for (auto at = text.find(open); at != text.npos; at = text.find(open, at + 1))
            if (const auto end = text.find(close, at); end != text.npos)
                found.emplace(text.substr(at, end - at + 1));
    return found;
}

// Tells only whether there is a space, not how many.
std::pair<bool, bool> BlanksAtEnds(std::string_view text) {
    return {text.starts_with(' '), text.ends_with(' ')};
}

std::u32string LettersOf(std::string_view text) {
    std::u32string letters;
    while (!text.empty()) letters += TakeLetter(text);
    return letters;
}

// Edit distance: how many letters must be added, removed or changed.
std::size_t EditDistance(const std::u32string& from, const std::u32string& to) {
    std::vector<std::size_t> row(to.size() + 1);  // distances to the beginnings of `to`
    std::iota(row.begin(), row.end(), 0);
    for (const char32_t letter : from) {
        std::size_t before = row[0]++;
        for (std::size_t i = 0; i < to.size(); ++i) {
            // Here before is the distance without both letters. It then becomes the old value of
            // row[i + 1], which is used for removing letter and, in the next round, as the
            // distance without both. row[i] + 1 stands for adding to[i].
            const std::size_t changed = before + (letter != to[i]);
            before = row[i + 1];
            row[i + 1] = std::min({changed, before + 1, row[i] + 1});
        }
    }
    return row.back();
}

// Numbers, and "not" for each negative word. "One" doesn't count, as it's rarely a number: "that
// one".
std::multiset<std::string> DecisiveWords(const std::string& text) {
    // Taken out first, or a subtitle that moves from "Feast_01" to "Feast_02" would seem to have
    // another number.
    static const std::regex place(R"(^\w+_\d\d)");  // id of a subtitle: "Feast_01"
    // The apostrophes are alternatives and not a character class, because the curly one has
    // several bytes. Group 1 tells negative words from numbers, so other groups must not capture
    // before it.
    static const std::regex decisive(
        R"((n(?:'|’)t\b|\b(?:cannot|neither|never|no|nobody|none|nor|not|nothing|without)\b)|\d+|)"
        R"(\b(?:two|three|four|five|six|seven|eight|nine|ten|eleven|twelve|hundred|thousand|)"
        R"((?:thir|four|fif|six|seven|eigh|nine)teen|(?:twen|thir|for|fif|six|seven|eigh|nine)ty)\b)",
        std::regex::icase);
    const std::string words = std::regex_replace(text, place, "");
    std::multiset<std::string> found;
    for (std::sregex_iterator at(words.begin(), words.end(), decisive), end; at != end; ++at)
        found.insert((*at)[1].matched ? "not" : ToLower(at->str()));
    return found;
}
}  // namespace

std::string FindDifference(std::string_view wording, std::string_view other) {
    if (FindPlaceholders(wording) != FindPlaceholders(other))
        return "the placeholders must be those of the English text";
    if (BlanksAtEnds(wording) != BlanksAtEnds(other))
        return "the spaces at its ends must be those of the English text";
    return "";
}

const std::string* FindOldWording(const std::string& text, const std::vector<std::string>& gone) {
    const std::u32string letters = LettersOf(text);
    const std::string* found = nullptr;
    // Rounded up, and the distance must be below it: 20 letters give 5, so 4 changes are accepted.
    // An empty text gives 0 and matches nothing. Each match lowers the limit, so the closest text
    // wins, and the first among equals.
    std::size_t least = (letters.size() + 3) / 4;  // if a quarter has changed, it's another text
    for (const std::string& old : gone) {
        const std::size_t distance = EditDistance(LettersOf(old), letters);
        if (distance >= least || !FindDifference(old, text).empty() ||
            DecisiveWords(old) != DecisiveWords(text))
            continue;
        found = &old;
        least = distance;
    }
    return found;
}
