// Identifies an archive, whether it ships or must be fetched.
#pragma once
#include "foundation/records/members.h"

#include <cstdint>
#include <string>
#include <vector>

struct AssetIdentifier {
    std::string Id;
    std::vector<std::string> Tags = {};

    bool IsValid() const;  // neither the id nor a tag is empty

    // Never change this: databases of other versions contain these hashes. The order of the tags
    // doesn't matter, and a tag that is there twice cancels itself out.
    std::int32_t GetHashCode() const;

    // "Episode_3-Android-hd": sorted tags, and "_" for everything but letters and digits.
    std::string GetFilenameId() const;

    void Members(MemberList& m) {
        m("Id", Id);
        m("Tags", Tags);
    }
};

std::int32_t GetDeterministicHashCode(std::string_view text);
