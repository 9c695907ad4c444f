// A counter that shows how many of an item the player has. Rewards fly to it.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "economy/items/IInventoryService.h"
#include "engine/canvas/text.h"
#include "mainflow/IRewardWidget.h"

#include <map>

class InventoryWidget : public ComponentLifecycleBroadcaster, public IRewardWidget {
public:
    void Members(MemberList& m) override;

    const std::string& Item() const { return item_; }
    // While this is set, SetAmount doesn't change the amount that is shown.
    bool IgnoreUpdates() const { return ignoreUpdates_; }
    void SetIgnoreUpdates(bool ignore) { ignoreUpdates_ = ignore; }

    bool followsInventory = true;  // false while a reward flies in and counts up by itself

    Node& GetNode() override { return Owner(); }
    Node& CollectPosition() override { return *collectPosition_; }
    void SetAmount(int amount) override;
    bool SupportsId(std::string_view itemId) const override;
    void VisualItemWillMoveToCollectPosition(Node&) override {}
    void VisualItemHasMovedToPosition(Node&) override {}

private:
    std::string item_;
    Ref<Text> label_;
    Ref<Node> collectPosition_;
    bool ignoreUpdates_ = false;
};

// Updates the counters when the inventory changes, except those that count up by themselves.
class InventoryWidgetHandler : public ComponentLifecycleHandler<InventoryWidget> {
public:
    explicit InventoryWidgetHandler(IInventoryService& inventory)
        : ComponentLifecycleHandler(InitializationTiming::Creation), inventory_(inventory) {}

private:
    void InitializeComponent(InventoryWidget& widget) override;
    void TeardownComponent(InventoryWidget& widget) override { connections_.erase(&widget); }

    IInventoryService& inventory_;
    std::map<const InventoryWidget*, Connection> connections_;
};
