// What an episode tells its screens: home, salon and others. Each has a kind of its own.
#pragma once
#include "foundation/records/kinds.h"

#include <memory>
#include <string>
#include <vector>

struct EpisodeFlowData {
    std::string id;  // of the factory that it is for

    virtual ~EpisodeFlowData() = default;
    virtual void Members(MemberList& m) { m("id", id); }
};

struct EpisodeFlowCollection {
    std::vector<std::unique_ptr<EpisodeFlowData>> flows;

    void Members(MemberList& m) { m("flows", flows); }
    const EpisodeFlowData* Find(std::string_view id) const;
};
