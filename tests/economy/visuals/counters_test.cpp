#include "ShownItems.h"
#include "economy/items/InventoryItem.h"
#include "economy/lives/ILivesManager.h"
#include "economy/visuals/InventoryCollectTarget.h"
#include "economy/visuals/InventoryWidget.h"
#include "economy/visuals/LifeWidget.h"

namespace {
struct Lives : ILivesManager {
    int LifeRegenerationMaxCount() const override { return most; }
    bool HasUnlimitedLives() const override { return unlimited > 0; }
    bool IsOutOfLives() const override { return false; }
    void UseLifeIfNotUnlimited(AnalyticsTag) override {}
    int GetTimeLeftForInfiniteLives() const override { return unlimited; }
    int GetRegenerationTimeLeft() const override { return next; }
    int unlimited = 0, next = 0;
    int most = 0;  // 0 while the game is starting
};

struct LifeCounter : ShownItems {
    static std::string SeenOn(Node& counter) {
        const auto part = [&counter](const char* name) -> Node& { return *counter.FindNode(name); };
        return (part("Count").Active()       ? TextOf(part("Count"))
                : part("Unlimited").Active() ? "unlimited"
                                             : "nothing") +
               (part("Spent").Active() ? " spent " : " ") + TextOf(part("Time"));
    }
    std::string Seen() { return SeenOn(node); }

    Lives lives;
    const LifeWidgetHandler handler{inventory, lives};
    const std::string counter = R"({
        place: {},
        LifeWidget: { amount: "Count", time: "Time", unlimited: "Unlimited", spent: "Spent" },
        LifeWidgetTransactionTarget: [
            { gameItemId: "Inventory.Life", lifeWidget: "." },
            { gameItemId: "LivesManager.UnlimitedLives", isUnlimited: true, lifeWidget: "." }],
        children: { Count: { Text: {} }, Time: { Text: {} }, Unlimited: {}, Spent: {} } })";
    Node& node = Show(counter);
    std::vector<LifeWidgetTransactionTarget*> targets =
        node.FindAllBelow<LifeWidgetTransactionTarget>();
};
}  // namespace

TEST_F(ShownItems, ACounterFollowsItsOwnItem) {
    const InventoryWidgetHandler handler(inventory);
    inventory.Set(InventoryItem::Coin, 20, {});
    Node& node = Show(
        "{ place: {}, Text: {}, InventoryWidget: { item: \"Coin\", label: \".\", "
        "collectPosition: \".\" } }");
    auto& widget = *node.Find<InventoryWidget>();
    EXPECT_EQ(TextOf(node), "20");
    inventory.Add(InventoryItem::Coin, 1480, {});
    EXPECT_EQ(TextOf(node), "1500");
    widget.SetAmount(7);  // until the next change
    inventory.Add(InventoryItem::StoryCurrency, 3, {});
    EXPECT_EQ(TextOf(node), "7");

    widget.SetIgnoreUpdates(true);
    inventory.Add(InventoryItem::Coin, 1, {});
    widget.SetAmount(8);
    EXPECT_EQ(TextOf(node), "7");

    EXPECT_TRUE(widget.SupportsId("Coin"));
    EXPECT_FALSE(widget.SupportsId("star"));
    node.Destroy();
    tree.DeleteDestroyed();
    inventory.Add(InventoryItem::Coin, 1, {});  // no counter listens any more
}

TEST_F(LifeCounter, ShowsLivesAndTheTimeUntilTheNext) {
    inventory.Set(InventoryItem::Life, 5, {});
    EXPECT_EQ(Seen(), "5 ");
    lives.most = 5;
    Frames(1);
    EXPECT_EQ(Seen(), "5 Full");

    lives.next = 1800;
    inventory.Consume(InventoryItem::Life, 5, {});
    EXPECT_EQ(Seen(), "0 spent 00:30:00");

    lives.next = 1799;
    inventory.Add(InventoryItem::Coin, 1, {});  // not its item
    Frames(2);
    EXPECT_EQ(Seen(), "0 spent 00:30:00");
    Frames(3);  // a second has passed
    EXPECT_EQ(Seen(), "0 spent 00:29:59");

    lives.unlimited = 3600;
    inventory.Add(InventoryItem::UnlimitedLives, 3600, {});
    EXPECT_EQ(Seen(), "unlimited 01:00:00");

    node.Destroy();
    tree.DeleteDestroyed();
    inventory.Set(InventoryItem::Life, 3, {});
    Frames(5);
}

TEST_F(LifeCounter, FollowsAFlyingReward) {
    lives.most = 5;
    inventory.Set(InventoryItem::Life, 2, {});
    lives.next = 600;
    Frames(5);
    ASSERT_EQ(targets.size(), 2u);
    targets[0]->Started(2, 4);
    inventory.Set(InventoryItem::Life, 4, {});
    EXPECT_EQ(Seen(), "2 00:10:00");
    targets[0]->SetAmount(3);
    Frames(5);
    EXPECT_EQ(Seen(), "3 00:10:00");
    targets[0]->Ended();
    Frames(5);
    EXPECT_EQ(Seen(), "4 00:10:00");

    lives.unlimited = 4200;  // 600 of them were there before
    targets[1]->Started(0, 3600);
    EXPECT_EQ(Seen(), "unlimited 00:10:00");
    targets[1]->SetAmount(3600);
    EXPECT_EQ(Seen(), "unlimited 01:10:00");
}

// The grant has filled up the lives, and another view with a counter has opened since.
TEST_F(LifeCounter, CountsAsBeforeUntilUnlimitedTimeHasLanded) {
    lives.most = 5;
    lives.next = 600;
    inventory.Set(InventoryItem::Life, 3, {});
    lives.unlimited = 3600;
    lives.next = 0;
    inventory.Set(InventoryItem::Life, 5, {});
    Node& later = Show(counter);
    for (Node* const shown : {&node, &later}) {
        auto& target = *shown->FindAllBelow<LifeWidgetTransactionTarget>()[1];
        target.Started(0, 3600);
        EXPECT_EQ(SeenOn(*shown), "3 00:10:00");
        target.SetAmount(1200);
        EXPECT_EQ(SeenOn(*shown), "unlimited 00:20:00");
    }
}

TEST_F(ShownItems, CollectTargetReportsImpactsToItsExtension) {
    struct Bell : Component, IInventoryCollectTargetExtension {
        void HandleImpact() override { ++rings; }
        int rings = 0;
    };
    Node& node = screen.AddChild("Target");
    auto& target = node.Add<InventoryCollectTarget>();
    target.HandleImpact();
    auto& bell = node.Add<Bell>();
    target.HandleImpact();
    EXPECT_EQ(bell.rings, 1);
}
