/*
 * Describes the values of the teams section, with their lower bounds and help texts, and answers
 * questions about them through TeamDetails. Most answers are looked up at each call, so they
 * follow a changed configuration. The reward for helpers is the exception, because the constructor
 * reads it once.
 */
#include "TeamConfig.h"

#include "economy/items/InventoryItem.h"

namespace teams {
void TeamConfig::Members(MemberList& m) {
    m("Enabled", Enabled, "Whether or not the team feature is enabled");
    m("Available Level", AvailableLevel,
      AtLeast(0,
              "The level at which the team feature becomes available for the users, i.e. when the "
              "button will show up on the main map."));
    // Also the lowest level that a team can require, through MinRequiredLevel.
    m("Unlocked Level", UnlockedLevel,
      AtLeast(0, "The level at which the player can actually participate in a team."));
    m("Minimum Team Name Length", MinTeamNameLength,
      AtLeast(0, "The minimum amount of characters that a team name has to be."));
    m("Cost To Create", CostToCreate, AtLeast(0, "How many coins will it cost to create a team."));
    // Goes with the offset of -1 in TeamDetails: the step 60 becomes level 59, which players see
    // as 60.
    m("Required Level Increment Size", RequiredLevelStepSize,
      AtLeast(0, "The step size when choosing the required level for a team."));
    m("Request Cooldown Duration", RequestCooldownDuration,
      AtLeast(0,
              "The amount of seconds that the user will have to wait after making a request for a "
              "team, before they can make another request."));
    m("Request Lives Count", RequestLivesCount,
      AtLeast(0,
              "The amount of lives to request with each request, if user chooses to make a request "
              "for lives."));
    m("Enable Boosters Help Requests", EnableBoostersHelpRequests,
      "Whether or not users can request help (NOT donations) for boosters from the team chat. If "
      "disabled, users will only be able to request lives.");
    m("HelpReward", HelpReward,
      AtLeast(0,
              "The amount of coins given as a reward for helping a team member by responding to "
              "their request."));
    // Nothing here sorts the tiers, so the configuration has to list them in the right order.
    m("BoosterTiers", BoosterTiers,
      "How many minutes of unlimited boosters players will receive for a given amount of helps to "
      "their request.");
    m("HelpBoosters", HelpBoosters,
      "The boosters that will be given to the players once they claim a booster request.");
}

TeamDetails::TeamDetails(const IConfigGetter<TeamConfig>& config) : config_(config) {
    // With 0 coins the list stays empty, rather than holding an entry worth nothing. A later
    // change of the configuration doesn't reach helpReward_.
    if (const int coins = config.Get()->HelpReward) helpReward_ = {{InventoryItem::Coin, coins}};
}

std::vector<std::string> TeamDetails::HelpBoosters() const {
    std::vector<std::string> boosters;
    // Takes only the ids and drops the amounts. The order stays, and an item listed twice appears
    // twice.
    for (const ItemAmount& booster : config_.Get()->HelpBoosters)
        boosters.push_back(booster.itemId);
    return boosters;
}
}  // namespace teams
