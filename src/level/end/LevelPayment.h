// Grants the rewards for a win at once, and leaves reminders from which the view after the level
// counts up later.
#pragma once
#include <string>
#include <string_view>

class LevelPlayingContext;
struct ICollectionEventRewards;
struct IInventoryManager;
struct ILastVisualRewardRegistry;
struct ILevelCompletedRewards;
struct IVisualReminders;

class LevelPayment {
public:
    LevelPayment(IInventoryManager& inventory, IVisualReminders& visualReminders,
                 const ILevelCompletedRewards& levelCompletedRewards,
                 const ILastVisualRewardRegistry& present, ICollectionEventRewards& eventRewards)
        : inventory_(inventory),
          visualReminders_(visualReminders),
          levelCompletedRewards_(levelCompletedRewards),
          lastVisualReward_(present),
          eventRewards_(eventRewards) {}

    int GiveBaseRewards(const LevelPlayingContext& context) const;  // returns the number of coins
    void AddCoins(int amount) const;                                // from the celebration
    // Applies the multipliers for this kind of level to what has been granted so far. Rewards from
    // in-game events then count up from the new amounts.
    void Multiply(const LevelPlayingContext& context) const;

private:
    bool IsKnown(const std::string& item) const;
    int ShownAmount(const std::string& item) const;
    void Add(const std::string& item, int amount, std::string_view reason) const;
    void Multiply(const std::string& item, float factor) const;

    IInventoryManager& inventory_;
    IVisualReminders& visualReminders_;
    const ILevelCompletedRewards& levelCompletedRewards_;
    const ILastVisualRewardRegistry& lastVisualReward_;
    ICollectionEventRewards& eventRewards_;
};
