// The prices of an episode's tasks.
#pragma once
#include <string>
#include <vector>

class MemberList;
struct Episode;

struct EpisodeTier {
    std::string id;
    std::vector<int> tierTaskCosts;  // of tasks of tier 1, 2 …
    void Members(MemberList& m);
};

struct IEpisodeTierGetter {
    virtual ~IEpisodeTierGetter() = default;
    // Every episode has a tier. The reference is valid until EpisodeModelChanged is raised.
    virtual const EpisodeTier& GetEpisodeTier(const Episode* episode) = 0;
};

struct IEpisodeTierTaskCostGetter {
    virtual ~IEpisodeTierTaskCostGetter() = default;
    virtual int GetTaskCost(const EpisodeTier& tier, int taskTier) const = 0;
};
