#include "AssetIdentifier.h"

#include "foundation/text/utf8.h"

#include <algorithm>
#include <unicode/uchar.h>

namespace {
std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    while (!text.empty()) {
        const char32_t letter = TakeLetter(text);
        if (letter < 0x10000) {
            units += char16_t(letter);
        } else {
            units += char16_t(0xD7C0 + (letter >> 10));
            units += char16_t(0xDC00 + (letter & 0x3FF));
        }
    }
    return units;
}

void AppendForFileName(std::string& name, const std::string& part) {
    std::string_view rest = part;
    while (!rest.empty()) {
        const std::string_view before = rest;
        const char32_t letter = TakeLetter(rest);
        const std::size_t bytes = before.size() - rest.size();
        if (letter >= 0x10000)
            name += "__";  // one for each of its units
        else if (u_isalnum(UChar32(letter)))
            name += before.substr(0, bytes);
        else
            name += '_';
    }
}
}  // namespace

std::int32_t GetDeterministicHashCode(std::string_view text) {
    std::uint32_t sums[2] = {352654597, 352654597};  // of the units by turns
    int turn = 0;
    for (const char16_t unit : ToUtf16(text)) {
        std::uint32_t& sum = sums[turn];
        sum = (sum * 33) ^ unit;
        turn = 1 - turn;
    }
    return std::int32_t(sums[0] + sums[1] * 1566083941u);
}

bool AssetIdentifier::IsValid() const {
    return !Id.empty() && std::ranges::none_of(Tags, &std::string::empty);
}

std::int32_t AssetIdentifier::GetHashCode() const {
    std::int32_t hash = GetDeterministicHashCode(Id);
    for (const std::string& tag : Tags) hash ^= GetDeterministicHashCode(tag);
    return hash;
}

std::string AssetIdentifier::GetFilenameId() const {
    std::string name;
    AppendForFileName(name, Id);
    std::vector<std::string> tags = Tags;
    std::ranges::sort(tags);
    for (const std::string& tag : tags) {
        name += '-';
        AppendForFileName(name, tag);
    }
    return name;
}
