// The button with which an item is chosen, on the top node of its template.
#pragma once
#include "engine/node/component.h"
#include "story/customization/choosing/ICustomizableVariationButtonFactory.h"

class AppliedWidget;
class AvailableCustomizationItemCounterWidget;
class CustomizationSelectionWidget;
class RarityIcon;
class Text;
class TextureWidget;
struct CustomizationItem;

class CustomizationItemVariationButton final : public Component,
                                               public ICustomizableVariationButton {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeButtonClicked"
    Node& Root() override { return Owner(); }
    bool IsMarkedNew() const override;

    // Without an item, it's the button for "nothing".
    void UpdateUI(const ICustomizable& customizable, const ICustomizableVariation& variation,
                  const CustomizationItem* item) const;

private:
    Ref<Text> nameLabel_;  // all of these may be null, except selection_
    Ref<TextureWidget> icon_;
    Ref<AvailableCustomizationItemCounterWidget> availableCustomizationItemCounterWidget_;
    Ref<CustomizationSelectionWidget> selection_;
    Ref<RarityIcon> rarityIcon_;
    Ref<AppliedWidget> appliedWidget_;
};
