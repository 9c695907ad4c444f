#include "AssetIdentifier.h"

#include "foundation/text/text_hash.h"
#include "foundation/text/utf8.h"

#include <algorithm>
#include <unicode/uchar.h>

namespace {
void AppendForFileName(std::string& name, const std::string& part) {
    std::string_view rest = part;
    while (!rest.empty()) {
        const std::string_view before = rest;
        const char32_t letter = TakeLetter(rest);
        const std::size_t bytes = before.size() - rest.size();
        if (letter >= 0x10000)
            name += "__";  // one for each UTF-16 unit
        else if (u_isalnum(UChar32(letter)))
            name += before.substr(0, bytes);
        else
            name += '_';
    }
}
}  // namespace

std::int32_t GetDeterministicHashCode(std::string_view text) { return TextHash(text, 352654597); }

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
