#include "strings.h"

#include "utf8.h"

#include <algorithm>

std::string_view Trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\f\v";
    const std::size_t start = text.find_first_not_of(blanks);
    if (start == text.npos) return {};
    return text.substr(start, text.find_last_not_of(blanks) + 1 - start);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
        parts.push_back(text.substr(0, end));
    parts.push_back(text);
    return parts;
}

std::vector<std::string_view> SplitWords(std::string_view text, char separator) {
    std::vector<std::string_view> words = Split(text, separator);
    std::erase(words, "");
    return words;
}

void RemoveAll(std::string& text, std::string_view part) {
    for (auto at = text.find(part); at != text.npos; at = text.find(part, at))
        text.erase(at, part.size());
}

static char LowerLetter(char letter) {
    return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter;
}

std::string ToLower(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), LowerLetter);
    return lower;
}

bool ContainsIgnoringCase(std::string_view text, std::string_view part) {
    const auto found = std::ranges::search(text, part, {}, LowerLetter, LowerLetter);
    return part.empty() || !found.empty();
}

std::string ToConcatenatedString(const std::vector<FormatArgument>& values, int maxLength) {
    std::string joined;
    for (const FormatArgument& value : values) {
        if (&value != &values.front()) joined += ',';
        value.AppendTo(joined);
    }
    if (maxLength <= 0 || joined.size() <= std::size_t(maxLength)) return joined;
    std::size_t end = std::max(maxLength - 4, 0);
    while (end > 0 && IsContinuationByte(joined[end])) --end;
    return joined.substr(0, end) + "...";
}

std::string StripEmojis(std::string_view input) {
    std::string kept;
    bool skipping = false;
    for (const char c : input) {
        skipping = IsContinuationByte(c) ? skipping : (c & 0xF8) == 0xF0;
        if (!skipping) kept += c;
    }
    return kept;
}

std::string_view PathInResources(std::string_view assetPath) {
    constexpr std::string_view folder = "Resources/";
    const std::size_t at = assetPath.find(folder);
    return at == assetPath.npos ? assetPath : assetPath.substr(at + folder.size());
}

std::string_view AssetPathToResourcePath(std::string_view assetPath) {
    const std::string_view path = PathInResources(assetPath);
    return path.substr(0, path.rfind('.'));
}

std::string AssetPathToUniqueIdentifier(std::string_view assetPath) {
    std::string name(assetPath.substr(0, assetPath.rfind('.')));
    for (char& c : name)
        if (c == '/' || c == '\\' || c == ':') c = '_';
    return name;
}
