/*
 * Shows what can be chosen for a customizable and passes clicks on as events, without deciding
 * anything itself. UpdateUI fills one or two rows of variation buttons, UpdateTabs makes the tabs,
 * and a click in either is raised again as VariationChanged or CustomizableClicked. What the flow
 * allows and which variations were last focused is remembered here, because nodes are hidden and
 * shown again and the lists must then scroll once more. Scrolling depends on layout, so methods
 * that show or refill a row update the layout first.
 */
#include "ChooseCustomizationView.h"

#include "CustomizableIcon.h"
#include "CustomizableTabGroup.h"
#include "engine/node/layout.h"
#include "story/customization/choosing/IChoosableCustomizable.h"
#include "story/customization/choosing/IChooseCustomizationFlowFactory.h"

void ChooseCustomizationView::Members(MemberList& m) {
    m("main", mainCustomizableVariationGroup_);
    m("secondary", secondaryCustomizableVariationGroup_);
    m("cancelButton", cancelButton_);
    m("acceptButton", acceptButton_);
    m("delayBeforeFadingOut", delayBeforeFadingOut_);
    m("optionsPivot", optionsPivot_);
    m("tabs", tabs_);
    m("secondaryAnimatorPivot", secondaryAnimatorPivot_);
}

void ChooseCustomizationView::Actions(ActionList& a) {
    a("InvokeCancel", [this] { CancelClicked.Raise(); });
    a("InvokeAccept", [this] { AcceptClicked.Raise(); });
}

// ---------------------------------------------------------------- what can be chosen
void ChooseCustomizationView::UpdateUI(const IChoosableCustomizable& customizable,
                                       ICustomizableVariationButtonFactory& factory,
                                       const ChooseCustomizationFlowParameters& parameters) {
    // Both flags are stored and not only applied, because HideFlowUI can be called again later and
    // may then bring back only what this flow allows.
    canCancel_ = parameters.CanCancel;
    showsOptions_ = parameters.ShowOptions;
    // Refills one row and returns the connection to its clicks. The caller keeps it in a field,
    // where it replaces the connection of the previous call.
    const auto fill = [&](CustomizableVariationGroup& group, const SharedCustomizable& shown) {
        group.Initialize(shown, customizable.GetSortedVariationCollection(shown), factory);
        return group.VariationChanged.Connect(
            [this](const SharedCustomizable& changed, const SharedVariation& variation) {
                VariationChanged.Raise(changed, variation);
            });
    };
    // Read before the row is refilled, since afterwards it would tell about the new buttons. On
    // the first call the row is empty, so this is false and nothing is animated; on a second call
    // the old buttons are still there, so it's true.
    const bool isOtherTab = !mainCustomizableVariationGroup_->Buttons().empty();
    // Undoes an earlier HideSecondary before the layout is updated below. A call of ShowSecondary
    // right after this returns at once.
    secondaryAnimatorPivot_->SetActive(true);
    mainChanged_ = fill(*mainCustomizableVariationGroup_, customizable.MainCustomizable());
    const SharedCustomizable& secondary = customizable.SecondaryCustomizable();
    // This switches the row itself, depending on whether there is a second customizable. The pivot
    // around it is switched separately by HideSecondary and ShowSecondary.
    secondaryCustomizableVariationGroup_->Owner().SetActive(secondary != nullptr);
    // Without a second customizable the old buttons are removed, or FocusSecondaryVariation could
    // still find them by their ID.
    if (secondary)
        secondaryChanged_ = fill(*secondaryCustomizableVariationGroup_, secondary);
    else
        secondaryCustomizableVariationGroup_->Clear();
    HideFlowUI(false);
    // Selects among the tabs that exist now. UpdateTabs does the same for the tabs it makes, so
    // the two can be called in either order.
    tabs_->SetSelected(customizable.MainCustomizable());
    Layout::Update(Owner());  // because the lists may be scrolled before the frame ends
    if (isOtherTab) mainCustomizableVariationGroup_->TriggerAnimation();
}

void ChooseCustomizationView::UpdateTabs(const IChoosableCustomizable& customizable,
                                         const std::vector<SharedCustomizable>& customizables,
                                         const ChooseCustomizationFlowParameters& parameters) {
    // The tabs carry marks for new things only if the user started the flow.
    tabs_->UpdateUI(customizables, parameters.UserInitiated);
    tabClicked_ = tabs_->CustomizableButtonClicked.Connect(
        [this](const SharedCustomizable& clicked) { CustomizableClicked.Raise(clicked); });
    // The tabs were just made anew and none has been told yet whether it's selected.
    tabs_->SetSelected(customizable.MainCustomizable());
}

void ChooseCustomizationView::SetLockedTabs(bool isLocked) { tabs_->SetLocked(isLocked); }

// Lists the main row before the secondary one, each in the order of its buttons. Buttons whose
// node is gone or inactive are left out.
std::vector<IChooseCustomizationView::Choice> ChooseCustomizationView::Choices() const {
    std::vector<Choice> choices;
    for (const auto& group :
         {mainCustomizableVariationGroup_, secondaryCustomizableVariationGroup_})
        for (const CustomizableVariationGroup::Button& one : group->Buttons())
            if (one.root && one.root->Active()) choices.push_back({one.variation, one.button});
    return choices;
}

// ---------------------------------------------------------------- what is seen
void ChooseCustomizationView::HideFlowUI(bool hide) {
    // With hide false and CanCancel false, the button stays off. The accept button isn't touched
    // here, as it has its own two methods.
    cancelButton_->SetActive(!hide && canCancel_);
    optionsPivot_->SetActive(!hide && showsOptions_);
}

void ChooseCustomizationView::ShowSecondary() {
    // If the row is already shown, it neither scrolls nor plays its animation again.
    if (secondaryAnimatorPivot_->ActiveSelf()) return;
    secondaryAnimatorPivot_->SetActive(true);
    Layout::Update(Owner());  // the first row has less room now, and may be scrolled at once
    // Repeats the focus that was requested while the row was hidden.
    FocusSecondaryVariation(secondaryFocus_);
    secondaryCustomizableVariationGroup_->TriggerAnimation();
}

void ChooseCustomizationView::FocusMainVariation(const OptionalId& variationId) {
    // Stored even if it's empty, so that AnimateIn doesn't scroll to an earlier variation.
    mainFocus_ = variationId;
    if (variationId) mainCustomizableVariationGroup_->FocusVariation(*variationId);
}

// A hidden row has no layout yet, so it scrolls again when it's shown.
void ChooseCustomizationView::FocusSecondaryVariation(const OptionalId& variationId) {
    secondaryFocus_ = variationId;
    if (variationId) secondaryCustomizableVariationGroup_->FocusVariation(*variationId);
}

// Scrolls again, because the view only now has the size of the screen.
Routine ChooseCustomizationView::AnimateIn() {
    FocusMainVariation(mainFocus_);
    FocusSecondaryVariation(secondaryFocus_);
    co_return;
}

Routine ChooseCustomizationView::AnimateOut() {
    // Leaves canCancel_ and showsOptions_ as they are, so HideFlowUI(false) can still restore both
    // nodes.
    cancelButton_->SetActive(false);
    optionsPivot_->SetActive(false);
    co_return;
}
