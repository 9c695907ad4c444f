#include "CustomizableButton.h"

#include "engine/node/node.h"
#include "foundation/flows/flow.h"
#include "foundation/records/members.h"
#include "story/customization/choosing/ChooseCustomizationFlow.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/view/CustomizableAttentionWidget.h"
#include "story/customization/view/CustomizableIcon.h"

void CustomizableButton::Members(MemberList& m) {
    m("activePivot", activePivot_);
    m("icon", icon_);
    m("rotationPivot", rotationPivot_);
    m("customizableAttentionWidget", customizableAttentionWidget_);
}

void CustomizableButton::Actions(ActionList& a) {
    a("InvokeButtonClicked", [this] { ButtonClicked.Raise(*this); });
}

void CustomizableButton::SetActive(bool isActive) { activePivot_->SetActive(isActive); }

void CustomizableButtonController::InitializeComponent(CustomizableButton& button) {
    clicked_[&button] = button.ButtonClicked.Connect(
        [this](const CustomizableButton& clicked) { OpenChoice(clicked.CustomizableId); });
}

void CustomizableButtonController::OpenChoice(const std::string& customizableId) const {
    if (flowStack_.IsFlowInStack<ChooseCustomizationFlow>()) return;
    if (const auto customizable = customizablesRegistry_.TryGetCustomizableFromId(customizableId))
        flowStack_.Push(flowFactory_.CreateFlow(
            customizable, {.CanCancel = true, .UserInitiated = true, .OnlyDisplayOneTab = true}));
}
