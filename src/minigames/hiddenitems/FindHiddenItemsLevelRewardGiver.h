// Players get a broom for each level they win, and more for hard levels and with double rewards.
#pragma once
#include "IFindHiddenItems.h"
#include "level/rewards/ILevelRewardsModifiers.h"

class HiddenItemsAnalytics;
struct IInventoryService;
struct ILevelSessionBasicEvents;
struct ILevelSessionEvents;

class FindHiddenItemsLevelRewardGiver : public IFindHiddenItemsLevelRewardGiver {
public:
    FindHiddenItemsLevelRewardGiver(
        ILevelSessionBasicEvents& levels, ILevelSessionEvents& sessions,
        const IFindHiddenItemsProgression& progression, const IFindHiddenItemsActivator& activator,
        IInventoryService& inventory,
        const ILevelRewardsModifiersMultiplierForCurrentAttempt& multiplier,
        const HiddenItemsAnalytics& analytics);

    // What the latest win added; 0 after a loss, after the start of an attempt, or if nothing was
    // given.
    int GetCurrentAmount() const override { return rewardAmount_; }
    // The base is one broom, so the multiplier is itself the amount: 3 means 3 brooms. It's read
    // at each call and doesn't check whether the run still gives brooms.
    int GetMultipliedAmount() const override { return multiplier_.Multiplier(); }
    // Forgets the number only; brooms already in the inventory stay.
    void Reset() override { rewardAmount_ = 0; }

private:
    void OnLevelWon();

    const IFindHiddenItemsProgression& progression_;
    const IFindHiddenItemsActivator& activator_;
    IInventoryService& inventory_;
    const ILevelRewardsModifiersMultiplierForCurrentAttempt& multiplier_;
    const HiddenItemsAnalytics& analytics_;
    int rewardAmount_ = 0;  // from the latest attempt
    // Declared last, so that the handlers are connected after the members they use are set, and
    // the connections are destroyed before them.
    const Connection won_, lost_, attemptStarted_;
};

// Marks brooms as a reward that can be multiplied.
class FindHiddenItemsLevelRewardsAffectedItemsProvider
    : public ILevelRewardsModifiersAffectedItemsProvider {
public:
    FindHiddenItemsLevelRewardsAffectedItemsProvider(
        const IFindHiddenItemsActivator& activator, const IFindHiddenItemsProgression& progression,
        ILevelRewardsModifiersAffectedItemsProviderRegistryWriter& registry)
        : activator_(activator), progression_(progression) {
        // Once is enough, although runs come and go: AffectedItems works out its list anew at each
        // call.
        registry.Register(*this);
    }
    // Empty when the run has expired or its last tier is finished.
    std::vector<std::string> AffectedItems() const override;

private:
    const IFindHiddenItemsActivator& activator_;
    const IFindHiddenItemsProgression& progression_;
};
