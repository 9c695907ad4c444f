#include "EpisodeTiers.h"

#include "Episode.h"
#include "IEpisodeEvents.h"
#include "IEpisodeProgressionModel.h"
#include "boot/configuration/IConfigGetter.h"

#include <algorithm>

namespace {
const EpisodeTier defaultTier{"<not found>", {150, 300, 450, 600, 750}};

const EpisodeTier* TierWithId(const EpisodeTiersConfig& config, std::string_view id) {
    const auto found = std::ranges::find(config.tiers, id, &EpisodeTier::id);
    return found == config.tiers.end() ? nullptr : &*found;
}
}  // namespace

void EpisodeTier::Members(MemberList& m) {
    m("id", id);
    m("tierTaskCosts", tierTaskCosts, AtLeast(0, "Task tier costs"));
}

void SpecificEpisodeTier::Members(MemberList& m) {
    m("episodeId", episodeId);
    m("tierId", tierId);
}

void EpisodeTiersConfig::Members(MemberList& m) {
    m("tiers", tiers);
    m("episodeOrderedTiers", episodeOrderedTierIds, "Tiers for 1st, 2nd, 3rd etc episodes");
    m("specificEpisodeTiers", specificEpisodeTiers, "Specific tiers for episodes");
}

EpisodeTierGetter::EpisodeTierGetter(const IEpisodeIndexGetter& episodeIndexGetter,
                                     const IConfigGetter<EpisodeTiersConfig>& configGetter,
                                     IEpisodeEvents& episodeEvents)
    : episodeIndexGetter_(episodeIndexGetter),
      configGetter_(configGetter),
      config_(configGetter.Get()),
      modelChanged_(episodeEvents.EpisodeModelChanged.Connect([this] { InvalidateCaches(); })) {}

void EpisodeTierGetter::InvalidateCaches() {
    config_ = configGetter_.Get();
    cachedTiers_.clear();
}

const EpisodeTier& EpisodeTierGetter::GetEpisodeTier(const Episode* episode) {
    if (!episode) return defaultTier;
    if (const auto cached = cachedTiers_.find(episode->id); cached != cachedTiers_.end())
        return *cached->second;
    const EpisodeTier* const tier = FindTier(*episode);
    if (!tier) return defaultTier;
    cachedTiers_[episode->id] = tier;
    return *tier;
}

const EpisodeTier* EpisodeTierGetter::FindTier(const Episode& episode) const {
    const auto specific = std::ranges::find(config_->specificEpisodeTiers, episode.id,
                                            &SpecificEpisodeTier::episodeId);
    if (specific != config_->specificEpisodeTiers.end())
        if (const EpisodeTier* const tier = TierWithId(*config_, specific->tierId)) return tier;
    const auto& ordered = config_->episodeOrderedTierIds;
    if (ordered.empty()) return nullptr;
    const int index = episodeIndexGetter_.TryGetIndexFromEpisode(episode).value_or(0);
    return TierWithId(*config_, ordered[std::size_t(std::min(index, int(ordered.size()) - 1))]);
}

int EpisodeTierTaskCostGetter::GetTaskCost(const EpisodeTier& tier, int taskTier) const {
    const auto& costs = tier.tierTaskCosts;
    if (taskTier <= 0 || costs.empty()) return 0;
    return costs[std::min(std::size_t(taskTier), costs.size()) - 1];
}
