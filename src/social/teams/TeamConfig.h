// The "Teams" section of the configuration. Look its values up each time you need them, because
// they may change. Levels count from 0.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "economy/items/ItemAmount.h"

#include <optional>

namespace teams {
// How long boosters are unlimited once this many members have helped.
struct BoosterRequestTier {
    int Helps = 0, UnlimitedDuration = 0;  // minutes

    void Members(MemberList& m) {
        m("Helps", Helps,
          AtLeast(
              0,
              "The amount of helps required to obtain the given duration of unlimited boosters."));
        m("Duration", UnlimitedDuration,
          AtLeast(0,
                  "The duration (in minutes) that the player will get unlimited boosters for, at "
                  "the given amount of helps."));
    }
    bool operator==(const BoosterRequestTier&) const = default;
};

struct TeamConfig {
    bool Enabled = false;
    int AvailableLevel = 0, UnlockedLevel = 0, MinTeamNameLength = 0, CostToCreate = 0,
        RequiredLevelStepSize = 0, RequestCooldownDuration = 0, RequestLivesCount = 0;
    bool EnableBoostersHelpRequests = false;
    int HelpReward = 0;
    std::vector<BoosterRequestTier> BoosterTiers;  // must be sorted, the fewest helps first
    std::vector<ItemAmount> HelpBoosters;

    void Members(MemberList& m);
};

// The conditions of a search. Empty ones are ignored.
struct SearchFilters {
    std::optional<std::string> name, country, type;
    std::optional<int> requiredLevel;  // only teams that require at most this level
    std::optional<bool> fullTeams;
};

// The current limits, prices and rewards.
class TeamDetails {
public:
    explicit TeamDetails(const IConfigGetter<TeamConfig>& config);

    int MinTeamNameLength() const { return config_.Get()->MinTeamNameLength; }
    int CostToCreate() const { return config_.Get()->CostToCreate; }
    int MinRequiredLevel() const { return config_.Get()->UnlockedLevel; }
    int RequiredLevelStepSize() const { return config_.Get()->RequiredLevelStepSize; }
    // Makes players see 60, 70 and so on, because levels count from 0.
    static constexpr int RequiredLevelIncrementsOffset = -1;

    int CooldownDuration() const { return config_.Get()->RequestCooldownDuration; }  // seconds
    int RequestLivesCount() const { return config_.Get()->RequestLivesCount; }
    bool BoostersRequestsEnabled() const { return config_.Get()->EnableBoostersHelpRequests; }
    std::vector<BoosterRequestTier> BoosterTiers() const { return config_.Get()->BoosterTiers; }
    std::vector<std::string> HelpBoosters() const;
    // The reward for a helper. It's only read when the game starts.
    const std::vector<ItemAmount>& HelpReward() const { return helpReward_; }

private:
    const IConfigGetter<TeamConfig>& config_;
    std::vector<ItemAmount> helpReward_;
};
}  // namespace teams
