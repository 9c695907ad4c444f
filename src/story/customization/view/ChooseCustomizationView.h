/*
 * Declares the view that a customization flow uses through IChooseCustomizationView, and which
 * also supplies its own opening and closing routines as IViewAnimation. Nodes and rows come from
 * the template through Members, and the remaining fields hold state between calls. UpdateUI sets
 * the permissions that HideFlowUI reads, and the Focus methods set the targets that ShowSecondary
 * and AnimateIn scroll to again.
 */
#pragma once
#include "CustomizableVariationGroup.h"
#include "story/customization/choosing/IChooseCustomizationView.h"
#include "ui/views/canvas/ICanvasViewAnimation.h"
#include "ui/views/stack/GenericView.h"

class CustomizableTabGroup;

class ChooseCustomizationView final : public GenericView,
                                      public IChooseCustomizationView,
                                      public IViewAnimation {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeCancel", "InvokeAccept"

    void UpdateUI(const IChoosableCustomizable& customizable,
                  ICustomizableVariationButtonFactory& factory,
                  const ChooseCustomizationFlowParameters& parameters) override;
    void UpdateTabs(const IChoosableCustomizable& customizable,
                    const std::vector<SharedCustomizable>& customizables,
                    const ChooseCustomizationFlowParameters& parameters) override;
    void SetLockedTabs(bool isLocked) override;
    // Only handed out; the view doesn't wait for it itself.
    double DelayBeforeFadingOut() const override { return delayBeforeFadingOut_; }
    void HideFlowUI(bool hide) override;
    void DisableAccept() override { acceptButton_->SetActive(false); }
    void EnableAccept() override { acceptButton_->SetActive(true); }
    // Hides the second row but keeps its buttons and its focus, so ShowSecondary needs no new
    // data.
    void HideSecondary() override { secondaryAnimatorPivot_->SetActive(false); }
    void ShowSecondary() override;
    void FocusMainVariation(const OptionalId& variationId) override;
    void FocusSecondaryVariation(const OptionalId& variationId) override;
    std::vector<Choice> Choices() const override;

    Routine AnimateIn() override;
    Routine AnimateOut() override;

private:
    Ref<CustomizableVariationGroup> mainCustomizableVariationGroup_,
        secondaryCustomizableVariationGroup_;
    Ref<Node> cancelButton_, acceptButton_;
    double delayBeforeFadingOut_ = 0;
    Ref<Node> optionsPivot_;
    Ref<CustomizableTabGroup> tabs_;
    Ref<Node> secondaryAnimatorPivot_;  // holds the second row
    // The last requested scroll targets, empty if there is nothing to scroll to.
    OptionalId mainFocus_, secondaryFocus_;
    // Copied from the parameters of the last UpdateUI. Until then both are false, so
    // HideFlowUI(false) shows nothing.
    bool canCancel_ = false, showsOptions_ = false;
    // Held as long as the view should forward clicks from its rows and tabs.
    Connection mainChanged_, secondaryChanged_, tabClicked_;
};
