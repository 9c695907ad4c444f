// The name of an archive. Nobody needs to know whether it ships or has to be fetched.
#pragma once
#include "foundation/records/members.h"

#include <cstdint>
#include <string>
#include <vector>

struct AssetIdentifier {
    std::string Id;
    std::vector<std::string> Tags = {};

    bool IsValid() const;  // neither the id nor a tag is empty

    // Stands in databases of other versions, so it never changes. The order of tags doesn't count,
    // and a tag that is there twice cancels itself.
    std::int32_t GetHashCode() const;

    // "Episode_3-Android-hd": the tags in their order, and what is no letter or digit as "_".
    std::string GetFilenameId() const;

    void Members(MemberList& m) {
        m("Id", Id);
        m("Tags", Tags);
    }
};

std::int32_t GetDeterministicHashCode(std::string_view text);
