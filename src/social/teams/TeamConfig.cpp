#include "TeamConfig.h"

#include "economy/items/InventoryItem.h"

namespace teams {
void TeamConfig::Members(MemberList& m) {
    m("Enabled", Enabled, "Whether there are teams");
    m("Available Level", AvailableLevel, AtLeast(0, "From here on their button is seen"));
    m("Unlocked Level", UnlockedLevel, AtLeast(0, "From here on the player can be in one"));
    m("Minimum Team Name Length", MinTeamNameLength, AtLeast(0, "Letters of a name, at least"));
    m("Cost To Create", CostToCreate, AtLeast(0, "Coins to found a team"));
    m("Required Level Increment Size", RequiredLevelStepSize,
      AtLeast(0, "Steps in which the level is chosen that a team asks for"));
    m("Request Cooldown Duration", RequestCooldownDuration,
      AtLeast(0, "Seconds between two requests for help"));
    m("Request Lives Count", RequestLivesCount, AtLeast(0, "Lives for which one request asks"));
    m("Enable Boosters Help Requests", EnableBoostersHelpRequests,
      "Whether members can ask for boosters, too");
    m("HelpReward", HelpReward, AtLeast(0, "Coins for whoever helps"));
    m("BoosterTiers", BoosterTiers, "What help with boosters brings, the lowest first");
    m("HelpBoosters", HelpBoosters, "Which boosters it brings; amounts don't matter");
}

TeamDetails::TeamDetails(const IConfigGetter<TeamConfig>& config) : config_(config) {
    if (const int coins = config.Get()->HelpReward) helpReward_ = {{InventoryItem::Coin, coins}};
}

std::vector<std::string> TeamDetails::HelpBoosters() const {
    std::vector<std::string> boosters;
    for (const ItemAmount& booster : config_.Get()->HelpBoosters)
        boosters.push_back(booster.itemId);
    return boosters;
}
}  // namespace teams
