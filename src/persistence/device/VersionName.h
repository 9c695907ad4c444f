// A version such as "1.2.3", which is compared by its numbers, not as text.
#pragma once
#include <compare>
#include <string>

class VersionName {
public:
    // Parts that are missing or aren't numbers become 0.
    explicit VersionName(std::string version);

    int MajorVersion = 0, MinorVersion = 0, PatchVersion = 0;
    const std::string& GetRaw() const { return version_; }

    bool operator==(const VersionName& other) const { return (*this <=> other) == 0; }
    std::strong_ordering operator<=>(const VersionName& other) const;

private:
    std::string version_;
};

std::string ToText(const VersionName& version);  // always with three numbers
