// What goes to the service and comes back, for endpoints without records of their own. How all such
// records are written: an std::optional that is empty is left out, one of a list or map is null;
// numbers and truth values are always there.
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

    void Members(MemberList& m) {
        m("publishId", PublishId);
        m("testId", TestId);
        m("groupId", GroupId);
    }
};

// Which groups of players an answer is meant for.
struct MetaData {
    std::optional<std::vector<MetaDataAbTests>> AbTests;

    void Members(MemberList& m) { m("abTests", AbTests); }
};
