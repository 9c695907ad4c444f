#include "CustomizationItemVariationButton.h"

#include "CustomizationItemWidgets.h"
#include "engine/canvas/text.h"
#include "engine/text/capitals.h"
#include "story/customization/RarityIcon.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/view/CustomizationSelectionWidget.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/languages/L.h"

void CustomizationItemVariationButton::Members(MemberList& m) {
    m("nameLabel", nameLabel_);
    m("icon", icon_);
    m("counter", availableCustomizationItemCounterWidget_);
    m("selection", selection_);
    m("rarityIcon", rarityIcon_);
    m("applied", appliedWidget_);
}

void CustomizationItemVariationButton::Actions(ActionList& a) {
    a("InvokeButtonClicked", [this] { ButtonClicked.Raise(); });
}

bool CustomizationItemVariationButton::IsMarkedNew() const {
    return availableCustomizationItemCounterWidget_ &&
           availableCustomizationItemCounterWidget_->IsMarkedNew();
}

void CustomizationItemVariationButton::UpdateUI(const ICustomizable& customizable,
                                                const ICustomizableVariation& variation,
                                                const CustomizationItem* item) const {
    if (icon_) icon_->SetTextureId(variation.Id());
    selection_->SetCustomizableId(customizable.Id());
    selection_->SetVariationId(variation.Id());
    if (nameLabel_) nameLabel_->Set(item ? ToUpper(L::Get(item->name)) : "");
    const std::string itemId = item ? item->id : "";
    if (appliedWidget_) appliedWidget_->Set(customizable.Id(), itemId);
    if (auto* const counter = availableCustomizationItemCounterWidget_.Get()) {
        counter->Owner().SetActive(item != nullptr);
        if (item) counter->Set(customizable.Id(), itemId);
    }
    if (item && rarityIcon_) rarityIcon_->UpdateUI(item->rarity);
}
