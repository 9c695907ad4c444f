// A win passes the collected pieces on to the event, which pays rewards for them.
#include "economy/grants/GameItemsSystem.h"
#include "economy/items/InventoryGameItems.h"
#include "economy/items/OwnedItems.h"
#include "level/rewards/ILevelRewardsModel.h"
#include "level/session/ILevelSessionEvents.h"
#include "liveops/entrypoints/VisualReminders.h"
#include "liveops/events/CollectEventReminders.h"
#include "liveops/events/CollectionEventRewards.h"
#include "liveops/events/CollectionEventsConfig.h"
#include "liveops/events/ICollectionEventsListener.h"
#include "rewards/core/VisualRewards.h"

#include <gtest/gtest.h>

namespace {
std::shared_ptr<const RewardPackage> Coins(int amount) {
    const auto package = std::make_shared<RewardPackage>();
    package->gameItemsPackage.items = {{{"Inventory", "Coin"}, amount}};
    return package;
}

// Pays for two steps at once, whatever was collected.
struct Shells : ICollectionEvents, ICollectionEventsListener {
    const CollectedItems& Collected() const override { return onBoard; }
    CollectResult Collect(const CollectedItems& items) override {
        got = items.collected;
        CollectResult result;
        for (const int step : {0, 1})
            result.rewards.push_back(
                std::make_shared<RewardData>("Shells", step, Coins(step ? 70 : 30)));
        return result;
    }
    std::string GetCurrentCollectItemType() const override { return "Normal Red"; }
    bool IsAnyRunning() const override { return true; }
    bool CanRunAny() const override { return true; }
    bool TryStartNext() override { return false; }
    std::string GetCurrentName() const override { return ""; }
    std::string GetCurrentInfoText() const override { return ""; }
    std::optional<StepProgressData> GetCurrentStepState() const override { return {}; }
    std::vector<CollectEventStep> GetAllSteps() const override { return {}; }
    TimeSpan GetTimeLeftForRunningEvent() const override { return {}; }
    bool GetHasScrolledToReward() const override { return false; }
    void HasScrolledToReward() override {}

    CollectedItems onBoard{{{"Normal Red", 7}, {"Rockets", 3}}};
    std::map<std::string, int, std::less<>> got;
};

struct Twice : ILevelRewardsModifiersIsItemAffected,
               ILevelRewardsModifiersAmountModifier,
               ILevelRewardsModifiersAffectedItemsReminderWriter {
    bool IsItemAffected(std::string_view item) const override { return item == "Normal Red"; }
    int Modify(int amount) const override { return amount * 2; }
    bool IsAffected(std::string_view item) const override { return item == marked; }
    void SetAffected(std::string item) override { marked = std::move(item); }
    void Clear() override { marked.clear(); }
    std::string marked;
};

// The level's present has five more coins, and is shown last.
struct FakeLastReward : ILastVisualRewardRegistry {
    const std::shared_ptr<VisualReward>& LastGivenReward() const override { return none; }
    void SetLastGivenReward(std::shared_ptr<VisualReward>) override {}
    int AmountToShow(const GameItemId&) const override { return 5; }
    std::shared_ptr<VisualReward> none;
};
}  // namespace

TEST(EventRewards, AreGrantedAtOnceAndShownBeforeThePresent) {
    OwnedItems player;
    GameItemsSystem grants{player.analytics};
    InventoryGameItems domain{player.inventory, grants.consumers, grants.amounts,
                              grants.infoProviders};
    VisualRewardItemConverterRegistry converters;
    VisualRewardFactory visualRewards{grants.amounts, converters};
    VisualReminders notes;
    ILevelSessionEvents levels;
    Shells shells;
    Twice twice;
    RewardsCollectionModifierWithReminder modifier{twice, twice, twice};
    const FakeLastReward present;
    CollectionEventRewards rewards{{shells, shells, modifier, notes, visualRewards,
                                    grants.distributor, grants.amounts, present},
                                   levels};
    const GameItemId coin{"Inventory", "Coin"};
    const int held = player.inventory.GetAmount("Coin");

    rewards.Give();
    EXPECT_EQ(shells.got["Normal Red"], 14);
    EXPECT_EQ(shells.got["Rockets"], 3);
    EXPECT_EQ(shells.onBoard.collected["Normal Red"], 7) << "the board's count doesn't change";
    EXPECT_EQ(twice.marked, "Normal Red");
    EXPECT_EQ(player.inventory.GetAmount("Coin"), held + 100);
    EXPECT_EQ(rewards.AmountToShow(coin), 100);

    player.inventory.Set("Coin", held + 100 + 23 + 5, {});  // the celebration, and the present
    rewards.SetCounterStarts();
    std::string told;
    for (const auto& note : notes.GetReminders<CollectEventRewardReminder>())
        told += Format("{0}:{1}-{2} ", note->rewardData->stepIndex, note->Item().startAmount - held,
                       note->Item().endAmount - held);
    EXPECT_EQ(told, "0:23-53 1:53-123 ");
}
