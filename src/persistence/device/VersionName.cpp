#include "VersionName.h"

#include "VersionNumbers.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"

#include <cerrno>
#include <cstdlib>
#include <tuple>

int VersionNumbers::Parse(std::string_view text) {
    const std::string digits(Trim(text));
    char* end = nullptr;
    errno = 0;
    const long number = std::strtol(digits.c_str(), &end, 10);
    const bool isWhole = !digits.empty() && *end == 0 && errno == 0 && number == int(number);
    return isWhole ? int(number) : 0;
}

VersionName::VersionName(std::string version) : version_(std::move(version)) {
    const auto pieces = Split(version_, '.');
    const auto piece = [&](std::size_t i) {
        return i < pieces.size() ? VersionNumbers::Parse(pieces[i]) : 0;
    };
    MajorVersion = piece(0);
    MinorVersion = piece(1);
    PatchVersion = piece(2);
}

std::strong_ordering VersionName::operator<=>(const VersionName& other) const {
    return std::tie(MajorVersion, MinorVersion, PatchVersion) <=>
           std::tie(other.MajorVersion, other.MinorVersion, other.PatchVersion);
}

std::string ToText(const VersionName& version) {
    return Format("{0}.{1}.{2}", version.MajorVersion, version.MinorVersion, version.PatchVersion);
}
