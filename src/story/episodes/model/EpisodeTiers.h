#pragma once
#include "IEpisodeTierGetter.h"
#include "foundation/events/event.h"

#include <map>
#include <memory>

struct IEpisodeEvents;
struct IEpisodeIndexGetter;
template <class T> struct IConfigGetter;

struct SpecificEpisodeTier {
    std::string episodeId, tierId;
    void Members(MemberList& m);
};

// The "EpisodeTiers" section of the configuration.
struct EpisodeTiersConfig {
    std::vector<EpisodeTier> tiers;
    std::vector<std::string> episodeOrderedTierIds;         // of the 1st, 2nd … episode
    std::vector<SpecificEpisodeTier> specificEpisodeTiers;  // these take precedence
    void Members(MemberList& m);
};

class EpisodeTierGetter final : public IEpisodeTierGetter {
public:
    EpisodeTierGetter(const IEpisodeIndexGetter& episodeIndexGetter,
                      const IConfigGetter<EpisodeTiersConfig>& configGetter,
                      IEpisodeEvents& episodeEvents);
    const EpisodeTier& GetEpisodeTier(const Episode* episode) override;

private:
    void InvalidateCaches();
    const EpisodeTier* FindTier(const Episode& episode) const;

    const IEpisodeIndexGetter& episodeIndexGetter_;
    const IConfigGetter<EpisodeTiersConfig>& configGetter_;
    // Only updated when EpisodeModelChanged is raised.
    std::shared_ptr<const EpisodeTiersConfig> config_;
    std::map<std::string, const EpisodeTier*> cachedTiers_;  // by the ids of the episodes
    const Connection modelChanged_;
};

struct EpisodeTierTaskCostGetter final : IEpisodeTierTaskCostGetter {
    int GetTaskCost(const EpisodeTier& tier, int taskTier) const override;
};
