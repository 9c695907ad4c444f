/*
 * Makes one tab for each customizable and reports clicks together with the customizable that the
 * tab stands for. UpdateUI replaces all tabs, so what SetSelected and SetLocked did to the old
 * ones is lost: new tabs are unlocked, and SetSelected has to be called after it. Both methods go
 * through all tabs, so no tab keeps an outdated state.
 */
#include "CustomizableTabGroup.h"

#include "CustomizableAttentionWidget.h"
#include "CustomizableIcon.h"
#include "CustomizationAssets.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/graphic.h"
#include "foundation/records/members.h"
#include "story/customization/core/ICustomizable.h"

// ---------------------------------------------------------------- one tab
void CustomizableTabButton::Members(MemberList& m) {
    m("icon", icon_);
    m("selectedPivot", selectedPivot_);
    m("deSelectedPivot", deSelectedPivot_);
    m("attentionWidget", attentionWidget_);
    m("lockedColor", lockedColor_);
    m("unlockedColor", unlockedColor_);
    m("deselectedIcon", deselectedIcon_);
}

void CustomizableTabButton::Actions(ActionList& a) {
    a("InvokeClicked", [this] { Clicked.Raise(); });
}

void CustomizableTabButton::SetSelected(bool isSelected) {
    // Exactly one of the two nodes is active, so the template can draw each state in its own way.
    selectedPivot_->SetActive(isSelected);
    deSelectedPivot_->SetActive(!isSelected);
}

void CustomizableTabButton::SetLocked(bool isLocked) {
    // Changes only the colour of the icon for the deselected state. A locked tab still raises
    // Clicked.
    deselectedIcon_->colour = isLocked ? lockedColor_ : unlockedColor_;
}

// ---------------------------------------------------------------- all tabs
void CustomizableTabGroup::Members(MemberList& m) { m("buttonRoot", buttonRoot_); }

void CustomizableTabGroup::UpdateUI(const std::vector<SharedCustomizable>& customizables,
                                    bool showsWhatIsNew) {
    Clear();
    for (const SharedCustomizable& customizable : customizables) {
        std::unique_ptr<Node> made = CustomizationAssets::CreateCustomizableTabButton();
        made->name = customizable->Name();
        made->SetLayerRecursively(buttonRoot_->layer);
        // The reference stays valid when the node is handed over below, because moving the pointer
        // doesn't move the node.
        auto& button = TypeQuery::FindImplementationOfTypeOnPrefab<CustomizableTabButton>(*made);
        button.SetLocked(false);
        // The icon and the mark get the same ID, before the node is added to the group.
        button.Icon().SetCustomizableId(customizable->Id());
        button.AttentionWidget().SetCustomizableId(customizable->Id());
        button.AttentionWidget().Owner().SetActive(showsWhatIsNew);
        buttonRoot_->Add(std::move(made));
        // The connection is stored with the tab, so both end together in Clear.
        createdButtons_.push_back(
            {customizable, button, button.Clicked.Connect([this, customizable] {
                 CustomizableButtonClicked.Raise(customizable);
             })});
    }
}

void CustomizableTabGroup::Clear() {
    // The nodes belong to buttonRoot_ and have to be destroyed there; clearing the list alone
    // would leave them visible. A tab whose button no longer exists is skipped.
    for (const Tab& tab : createdButtons_)
        if (tab.button) tab.button->Owner().Destroy();
    createdButtons_.clear();
}

void CustomizableTabGroup::SetSelected(const SharedCustomizable& customizable) {
    // Compares the customizables themselves, not their IDs. One that has no tab deselects all of
    // them.
    for (const Tab& tab : createdButtons_)
        tab.button->SetSelected(tab.customizable == customizable);
}

void CustomizableTabGroup::SetLocked(bool isLocked) {
    for (const Tab& tab : createdButtons_) tab.button->SetLocked(isLocked);
}
