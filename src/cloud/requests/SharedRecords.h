// Records for endpoints that have none of their own.
//
// All records for requests are encoded in the same way: an empty std::optional is left out, but an
// optional list or map is written as null. Numbers and booleans are always written. All other
// members of requests are optional, so that they're left out if they aren't set. In responses, a
// missing string or list is read as empty; it's optional only if an empty one would mean something
// else.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <vector>

struct NullParameters {
    void Members(MemberList&) {}
};

struct NullResult {
    void Members(MemberList&) {}
};

struct MetaDataAbTests {
    std::optional<std::string> PublishId, TestId, GroupId;
    std::optional<std::string> Config;  // the settings that the test is about

    void Members(MemberList& m) {
        m("publishId", PublishId);
        m("testId", TestId);
        m("groupId", GroupId);
        m("config", Config);
    }
};

// The groups of players that an answer is meant for.
struct MetaData {
    std::optional<std::vector<MetaDataAbTests>> AbTests;

    void Members(MemberList& m) { m("abTests", AbTests); }
};
