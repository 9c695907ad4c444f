// Parts of an item's button. They show whether the item has been used here before, and how many
// copies are left.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"

#include <map>
#include <string>
#include <vector>

class Text;
struct CustomizationItemServices;
struct IAppliedItemsModel;
struct ICustomizationModel;

class AppliedWidget final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    Event<AppliedWidget&> Changed;

    const std::string& CustomizableId() const { return customizableId_; }
    const std::string& ItemId() const { return itemId_; }
    void Set(std::string customizableId, std::string itemId);
    void UpdateUI(bool hasBeenApplied);

private:
    Ref<Node> appliedPivot_, unappliedPivot_;
    std::string customizableId_, itemId_;
};

class AppliedWidgetController : ComponentLifecycleHandler<AppliedWidget> {
public:
    explicit AppliedWidgetController(const IAppliedItemsModel& appliedItemsModel)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          appliedItemsModel_(appliedItemsModel) {}

private:
    void InitializeComponent(AppliedWidget& widget) override;
    void TeardownComponent(AppliedWidget& widget) override { changed_.erase(&widget); }
    void Refresh(AppliedWidget& widget) const;

    const IAppliedItemsModel& appliedItemsModel_;
    std::map<const AppliedWidget*, Connection> changed_;
};

// ---------------------------------------------------------------- copies
class AvailableCustomizationItemCounterWidget final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    Event<AvailableCustomizationItemCounterWidget&> Changed;

    const std::string& CustomizableId() const { return customizableId_; }
    const std::string& ItemId() const { return itemId_; }
    void Set(std::string customizableId, std::string itemId);

    void SetAmount(int amount);
    void SetUnlocked(bool isUnlocked);    // the player owns a copy
    void SetPreferred(bool isPreferred);  // it's free here, so copies don't matter
    void SetNew(bool isNew);
    bool IsMarkedNew() const { return newState_ && newState_->Active(); }

private:
    Ref<Text> numberLabel_;
    Ref<Node> unlockedState_, lockedState_;  // may be null
    Ref<Node> root_;
    Ref<Node> zeroIcon_;  // in place of the number
    std::vector<Ref<Node>> unlockedStates_, lockedStates_;
    Ref<Node> newState_;  // may be null
    std::string customizableId_, itemId_;
};

class AvailableCustomizationItemCounterWidgetController
    : ComponentLifecycleHandler<AvailableCustomizationItemCounterWidget> {
public:
    AvailableCustomizationItemCounterWidgetController(ICustomizationModel& customizationModel,
                                                      const CustomizationItemServices& services)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          customizationModel_(customizationModel),
          services_(services) {}

private:
    using Widget = AvailableCustomizationItemCounterWidget;
    void InitializeComponent(Widget& widget) override;
    void TeardownComponent(Widget& widget) override;
    void RefreshWidget(Widget& widget) const;

    ICustomizationModel& customizationModel_;
    const CustomizationItemServices& services_;
    std::map<Widget*, Connection> widgets_;
    Connection variationChanged_;  // connected while there are widgets
};
