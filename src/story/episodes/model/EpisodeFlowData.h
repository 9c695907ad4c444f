// An episode's data for one of its screens, such as home or the salon. Each screen has its own
// class of data.
#pragma once
#include "foundation/records/kinds.h"

#include <memory>
#include <string>
#include <vector>

struct EpisodeFlowData {
    std::string id;  // the id of the factory that uses it

    virtual ~EpisodeFlowData() = default;
    virtual void Members(MemberList& m) { m("id", id); }
};

struct EpisodeFlowCollection {
    std::vector<std::unique_ptr<EpisodeFlowData>> flows;

    void Members(MemberList& m) { m("flows", flows); }
    const EpisodeFlowData* Find(std::string_view id) const;
};
