/*
 * Builds the standard button for a variation from a prefab and fills in its price, icon, number
 * and ids. What can be bought and for how much comes from the outfits model, and the icon from the
 * customizable. The values are set once, so a later purchase doesn't change a button through this
 * code.
 */
#include "DefaultCustomizableVariationButtonFactory.h"

#include "engine/assets/asset_loader.h"
#include "engine/canvas/text.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/outfits/IOutfitsCustomizationModel.h"
#include "story/customization/view/CustomizableVariationButton.h"
#include "story/customization/view/CustomizationAssets.h"
#include "story/customization/view/CustomizationSelectionWidget.h"
#include "story/rendering/textures/TextureWidget.h"

// The variation's number among those that players can choose, from 1. 0 if it isn't one of them.
static int IndexOf(const SharedVariation& variation, const ICustomizable& customizable) {
    int index = 0;
    for (const SharedVariation& one : customizable.Variations()) {
        // Counts before comparing, so a variation includes itself. If the first and third of three
        // variations are selectable, they get 1 and 2, and the second gets 0.
        if (one->IsUserSelectable()) ++index;
        if (one == variation) return one->IsUserSelectable() ? index : 0;
    }
    return 0;
}

std::unique_ptr<Node> DefaultCustomizableVariationButtonFactory::TryCreateButton(
    const SharedCustomizable& customizable, const SharedVariation& variation) {
    std::unique_ptr<Node> node = CustomizationAssets::CreateCustomizableVariationButton();
    const auto& button =
        TypeQuery::FindImplementationOfTypeOnPrefab<CustomizableVariationButton>(*node);
    const std::string& id = variation->Id();
    // The offer to buy disappears once the outfit is purchased, and never shows for one that can't
    // be bought.
    button.buyContent->SetActive(outfitsModel_.IsPurchasable(id) && !outfitsModel_.IsPurchased(id));
    button.priceLabel->Set(std::to_string(outfitsModel_.GetPrice(id)));
    button.label->SetEnabled(false);
    button.icon->SetTextureId(customizable->GetIconId(id));
    // Set even if there is an icon, because nothing here checks whether one was found.
    button.noIconNumber->Set(std::to_string(IndexOf(variation, *customizable)));
    button.selection->SetCustomizableId(customizable->Id());
    button.selection->SetVariationId(id);
    return node;
}
