// The streak, as it's saved in the player's settings. The rewards of the tiers are read from the
// configuration when the game starts, everything else each time it's needed.
#pragma once
#include "WinStreakConfig.h"
#include "boot/configuration/IConfigGetter.h"

struct IInventoryManager;
struct IMainProgressionModel;
struct IUserSettings;

struct WinStreakPersistableState {
    int currentTier = 0;
    bool hasSeenWinStreakInfo = false;

    void Members(MemberList& m) {
        m("ct", currentTier, AtLeast(0));
        m("wi", hasSeenWinStreakInfo);
    }
    // The tier stays that of this device. Only merges whether the player has seen the introduction.
    void MergeFromOther(const WinStreakPersistableState& newest,
                        const WinStreakPersistableState* last) {
        hasSeenWinStreakInfo = newest.hasSeenWinStreakInfo || (last && last->hasSeenWinStreakInfo);
    }
};

class WinStreakTierRewards {
public:
    explicit WinStreakTierRewards(const IConfigGetter<WinStreakConfig>& config)
        : config_(config.Get()) {}
    int TierRewardsCount() const { return int(config_->tiers.size()); }
    TierRewards GetTierRewards(int tier) const;
    const std::vector<TierRewards>& GetAllTierRewards() const { return config_->tiers; }

private:
    const std::shared_ptr<const WinStreakConfig> config_;
};

class WinStreakAvailability : public IWinStreakAvailability {
public:
    WinStreakAvailability(const IMainProgressionModel& mainProgression,
                          const IConfigGetter<WinStreakConfig>& config)
        : mainProgression_(mainProgression), config_(config) {}
    bool IsAvailable() const override;
    bool WillActivateAtNextLevel() const override;
    int GetUnlockLevelHumanReadable() const override;

private:
    const IMainProgressionModel& mainProgression_;
    const IConfigGetter<WinStreakConfig>& config_;
};

class WinStreak : public IWinStreak {
public:
    WinStreak(const IConfigGetter<WinStreakConfig>& config, const WinStreakTierRewards& rewards,
              const IWinStreakAvailability& availability, IUserSettings& userSettings)
        : config_(config),
          rewards_(rewards),
          availability_(availability),
          userSettings_(userSettings) {}

    bool IsEnabled() const override { return config_.Get()->featureEnabled; }
    bool IsAvailable() const override { return IsEnabled() && availability_.IsAvailable(); }
    int CurrentTier() const override;
    int LastTier() const override { return lastTier_; }
    int MaxTier() const override { return rewards_.TierRewardsCount(); }
    int GetMaxAvailableTier() const override;

    void TierIncrement() override;
    void SetTier(int tier) override;
    void Reset() override { SetTier(0); }

    TierRewards GetTierRewards(int tier) const override { return rewards_.GetTierRewards(tier); }

private:
    const IConfigGetter<WinStreakConfig>& config_;
    const WinStreakTierRewards& rewards_;
    const IWinStreakAvailability& availability_;
    IUserSettings& userSettings_;
    int lastTier_ = 0;
};

// Buys back a streak that was lost.
class WinStreakRefill : public IWinStreakRefill {
public:
    WinStreakRefill(IWinStreak& winStreak, IInventoryManager& inventory,
                    const IConfigGetter<WinStreakConfig>& config)
        : winStreak_(winStreak), inventory_(inventory), config_(config) {}
    int RefillCost() const override { return config_.Get()->refillCost; }
    std::string RefillCurrency() const override;
    WinSreakRefillResult TryRefill() override;

private:
    IWinStreak& winStreak_;
    IInventoryManager& inventory_;
    const IConfigGetter<WinStreakConfig>& config_;
};
