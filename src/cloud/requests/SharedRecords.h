// Records that several endpoints use.
//
// An empty std::optional is left out of a request, but an optional list or map is written as null.
// In responses, a missing string or list is read as empty, so it's only optional if an empty one
// would mean something else.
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
