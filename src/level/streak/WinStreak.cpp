#include "WinStreak.h"

#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "level/next/IMainProgressionModel.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

std::vector<std::string> AllowedWinStreakItems::GetIdStrings() {
    return {InventoryItem::BoosterRocket, InventoryItem::BoosterBomb,
            InventoryItem::BoosterHelperMissile, InventoryItem::BoosterMagic};
}

TierRewards WinStreakTierRewards::GetTierRewards(int tier) const {
    return tier > 0 && tier <= TierRewardsCount() ? config_->tiers[std::size_t(tier) - 1]
                                                  : TierRewards();
}

// ---------------------------------------------------------------- unlocking the streak
bool WinStreakAvailability::IsAvailable() const {
    return mainProgression_.GetProgress() >= config_.Get()->unlocksAtMainProgression;
}

bool WinStreakAvailability::WillActivateAtNextLevel() const {
    return config_.Get()->unlocksAtMainProgression == mainProgression_.GetProgress() + 1;
}

int WinStreakAvailability::GetUnlockLevelHumanReadable() const {
    return config_.Get()->unlocksAtMainProgression + 1;
}

// ---------------------------------------------------------------- the tier
int WinStreak::CurrentTier() const {
    return userSettings_.GetSettings<WinStreakPersistableState>()->currentTier;
}

int WinStreak::GetMaxAvailableTier() const { return std::max(MaxTier() - 1, 0); }

void WinStreak::TierIncrement() {
    if (CurrentTier() < MaxTier()) SetTier(CurrentTier() + 1);
}

void WinStreak::SetTier(int tier) {
    if (!IsAvailable()) return;
    const auto state = userSettings_.GetSettings<WinStreakPersistableState>();
    lastTier_ = std::exchange(state->currentTier, std::clamp(tier, 0, MaxTier()));
    userSettings_.SaveLocalSettings();
}

// ---------------------------------------------------------------- buying it back
std::string WinStreakRefill::RefillCurrency() const { return InventoryItem::Coin; }

// Doesn't take any coins if there is no streak to give back.
WinSreakRefillResult WinStreakRefill::TryRefill() {
    const int tier = winStreak_.GetMaxAvailableTier();
    if (winStreak_.CurrentTier() != 0 || !winStreak_.IsAvailable() || tier == 0)
        return WinSreakRefillResult::AlreadyProgressed;
    if (inventory_.GetAmount(RefillCurrency()) < RefillCost())
        return WinSreakRefillResult::LackOfFunds;
    inventory_.Consume(RefillCurrency(), RefillCost(), "winStreakRefill");
    winStreak_.SetTier(tier);
    return WinSreakRefillResult::Succeeded;
}
