/*
 * Keeps the selected or deselected look of widgets in step with the model. The controller listens
 * to the model once for all widgets, and to both id events of each widget. These events lead to
 * Refresh, which compares the chosen variation with the widget's own and calls Show.
 */
#include "CustomizationSelectionWidget.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "story/customization/core/ICustomizationModel.h"

void CustomizationSelectionWidget::Members(MemberList& m) {
    m("selectedPivot", selectedPivot_);
    m("deselectedPivot", deselectedPivot_);
    m("content", content_);
    m("customizableId", customizableId_);
    m("variationId", variationId_);
}

void CustomizationSelectionWidget::SetCustomizableId(std::string id) {
    customizableId_ = std::move(id);
    CustomizableIdChanged.Raise();
}

void CustomizationSelectionWidget::SetVariationId(std::string id) {
    variationId_ = std::move(id);
    VariationIdChanged.Raise();
}

void CustomizationSelectionWidget::Show(bool isSelected) {
    selectedPivot_->SetActive(isSelected);
    deselectedPivot_->SetActive(!isSelected);
    if (content_) content_->position = (isSelected ? selectedPivot_ : deselectedPivot_)->position;
}

void CustomizationSelectionWidgetController::InitializeComponent(
    CustomizationSelectionWidget& widget) {
    const auto refresh = [this, &widget] { Refresh(widget); };
    // Has to be tested before this widget is added to widgets_, so that only the first one
    // connects to the model.
    if (widgets_.empty())
        variationChanged_ = customizationModel_.VariationChanged.Connect(
            [this](const std::string& customizableId, const auto&...) {
                for (const auto& [one, listening] : widgets_)
                    if (one->CustomizableId() == customizableId) Refresh(*one);
            });
    widgets_[&widget] = {widget.CustomizableIdChanged.Connect(refresh),
                         widget.VariationIdChanged.Connect(refresh)};
    refresh();
}

void CustomizationSelectionWidgetController::TeardownComponent(
    CustomizationSelectionWidget& widget) {
    widgets_.erase(&widget);
    if (widgets_.empty()) variationChanged_ = {};
}

void CustomizationSelectionWidgetController::Refresh(CustomizationSelectionWidget& widget) const {
    // The lookup can give no value, or a value without an id. Both end up as an empty string
    // below, which equals the empty VariationId of the "nothing" button and marks it as selected.
    const OptionalId chosen =
        customizationModel_.TryGetVariation(widget.CustomizableId()).value_or(std::nullopt);
    widget.Show(chosen.value_or("") == widget.VariationId());
}
