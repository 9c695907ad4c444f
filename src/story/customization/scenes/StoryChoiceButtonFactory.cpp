#include "StoryChoiceButtonFactory.h"

#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "story/customization/core/StoryChoice.h"
#include "story/customization/view/CustomizableVariationButton.h"
#include "story/customization/view/CustomizationAssets.h"
#include "story/customization/view/CustomizationSelectionWidget.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/languages/L.h"

std::unique_ptr<Node> StoryChoiceButtonFactory::TryCreateButton(
    const SharedCustomizable& customizable, const SharedVariation& variation) {
    const auto* const answer = dynamic_cast<const StoryChoiceVariation*>(variation.get());
    if (!answer) return nullptr;
    std::unique_ptr<Node> node = CustomizationAssets::CopyOf("Customization/StoryChoiceButton");
    const auto& button = *node->Find<CustomizableVariationButton>();
    button.buyContent->SetActive(false);
    button.noIconNumber->Set("");
    button.label->Set(L::Get(answer->name));
    button.icon->SetTextureId(customizable->GetIconId(answer->id));
    button.selection->SetCustomizableId(customizable->Id());
    button.selection->SetVariationId(answer->id);
    return node;
}
