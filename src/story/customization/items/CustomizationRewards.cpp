/*
 * Looks up the configured present for a customizable and keeps the saved record of presents
 * already given.
 */
#include "CustomizationRewards.h"

#include "boot/configuration/IConfigGetter.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

using GivenRewardsState = CustomizationRewardsPersistableState;

void CustomizationReward::Members(MemberList& m) {
    m("customizationName", CustomizationName);
    m("reward", Reward);
}

std::optional<GameItemsPackage> CustomizationRewardGetter::TryGetReward(
    const std::string& customizationName) const {
    const auto config = configGetter_.Get();
    // If a name is listed twice, the first entry wins.
    const auto found = std::ranges::find(config->Rewards, customizationName,
                                         &CustomizationReward::CustomizationName);
    return found == config->Rewards.end() ? std::nullopt : std::optional(found->Reward);
}

void GivenRewardsState::MergeFromOther(const GivenRewardsState& newest, const GivenRewardsState*) {
    // Builds the union: {a} merged with {b} gives both. The other side's value is ignored, so an
    // entry counts even if it says false, and merging never removes one.
    for (const auto& [id, given] : newest.GivenRewards) GivenRewards.try_emplace(id, true);
}

bool GivenRewardsModel::HasRewardBeenGiven(const std::string& rewardId) const {
    return userSettings_.GetSettings<GivenRewardsState>()->GivenRewards.contains(rewardId);
}

void GivenRewardsModel::SetRewardAsGiven(const std::string& rewardId) {
    const auto section = userSettings_.GetSettings<GivenRewardsState>();
    // Saves only if the entry is new, so repeated calls cost no write.
    if (section->GivenRewards.try_emplace(rewardId, true).second) userSettings_.SaveLocalSettings();
}
