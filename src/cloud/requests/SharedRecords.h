// What goes to the service and comes back, for endpoints without records of their own. How all such
// records are written: an std::optional that is empty is left out, one of a list or map is null;
// numbers and truth values are always there. So in what the game sends, all else is optional. In
// answers, a text or list that is missing reads as empty; it's optional only where that would mean
// something else.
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
    std::optional<std::string> Config;  // the settings that it is about

    void Members(MemberList& m) {
        m("publishId", PublishId);
        m("testId", TestId);
        m("groupId", GroupId);
        m("config", Config);
    }
};

// Which groups of players an answer is meant for.
struct MetaData {
    std::optional<std::vector<MetaDataAbTests>> AbTests;

    void Members(MemberList& m) { m("abTests", AbTests); }
};
