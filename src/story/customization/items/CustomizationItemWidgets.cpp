#include "CustomizationItemWidgets.h"

#include "CustomizationItemAvailability.h"
#include "IAppliedItemsModel.h"
#include "ICustomizationItemsModel.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"

#include <algorithm>

// ---------------------------------------------------------------- used here before
void AppliedWidget::Members(MemberList& m) {
    m("appliedPivot", appliedPivot_);
    m("unappliedPivot", unappliedPivot_);
}

void AppliedWidget::Set(std::string customizableId, std::string itemId) {
    customizableId_ = std::move(customizableId);
    itemId_ = std::move(itemId);
    Changed.Raise(*this);
}

void AppliedWidget::UpdateUI(bool hasBeenApplied) {
    appliedPivot_->SetActive(hasBeenApplied);
    unappliedPivot_->SetActive(!hasBeenApplied);
}

void AppliedWidgetController::InitializeComponent(AppliedWidget& widget) {
    changed_[&widget] =
        widget.Changed.Connect([this](AppliedWidget& changed) { Refresh(changed); });
    Refresh(widget);
}

void AppliedWidgetController::Refresh(AppliedWidget& widget) const {
    widget.UpdateUI(appliedItemsModel_.IsItemApplied(widget.CustomizableId(), widget.ItemId()));
}

// ---------------------------------------------------------------- copies
void AvailableCustomizationItemCounterWidget::Members(MemberList& m) {
    m("numberLabel", numberLabel_);
    m("unlockedState", unlockedState_);
    m("lockedState", lockedState_);
    m("root", root_);
    m("zeroIcon", zeroIcon_);
    m("unlockedStates", unlockedStates_);
    m("lockedStates", lockedStates_);
    m("newState", newState_);
}

void AvailableCustomizationItemCounterWidget::Set(std::string customizableId, std::string itemId) {
    customizableId_ = std::move(customizableId);
    itemId_ = std::move(itemId);
    Changed.Raise(*this);
}

void AvailableCustomizationItemCounterWidget::SetAmount(int amount) {
    numberLabel_->Set(std::to_string(std::max(amount, 0)));
    numberLabel_->Owner().SetActive(amount > 0);
    zeroIcon_->SetActive(amount < 1);
}

static void Switch(const Ref<Node>& one, const std::vector<Ref<Node>>& others, bool on) {
    if (one) one->SetActive(on);
    for (const Ref<Node>& other : others) other->SetActive(on);
}

void AvailableCustomizationItemCounterWidget::SetUnlocked(bool isUnlocked) {
    Switch(unlockedState_, unlockedStates_, isUnlocked);
    Switch(lockedState_, lockedStates_, !isUnlocked);
}

void AvailableCustomizationItemCounterWidget::SetPreferred(bool isPreferred) {
    root_->SetActive(!isPreferred);
    if (isPreferred) Switch({}, unlockedStates_, true);
}

void AvailableCustomizationItemCounterWidget::SetNew(bool isNew) {
    if (newState_) newState_->SetActive(isNew);
}

void AvailableCustomizationItemCounterWidgetController::InitializeComponent(Widget& widget) {
    if (widgets_.empty())
        variationChanged_ = customizationModel_.VariationChanged.Connect(
            [this](const std::string&, const OptionalId& before, const OptionalId& now) {
                for (const OptionalId& changed : {before, now})
                    for (const auto& [one, listening] : widgets_)
                        if (one->ItemId() == changed) RefreshWidget(*one);
            });
    widgets_[&widget] = widget.Changed.Connect([this](Widget& changed) { RefreshWidget(changed); });
    RefreshWidget(widget);
}

void AvailableCustomizationItemCounterWidgetController::TeardownComponent(Widget& widget) {
    widgets_.erase(&widget);
    if (widgets_.empty()) variationChanged_ = {};
}

void AvailableCustomizationItemCounterWidgetController::RefreshWidget(Widget& widget) const {
    const std::string& id = widget.ItemId();
    const auto* const preferred =
        services_.customizablesRegistry.TryGetPreferredVariationIds(widget.CustomizableId());
    const bool isPreferred = preferred && std::ranges::count(*preferred, id) > 0;
    widget.SetAmount(services_.availableCustomizationItemModel.GetNumAvailable(id));
    widget.SetUnlocked(services_.customizationItemsModel.GetAmount(id) > 0);
    widget.SetPreferred(isPreferred);
    widget.SetNew(!id.empty() && !isPreferred && !services_.customizationItemsModel.GetSeen(id));
}
