/*
 * Makes the button for choosing no fabric and keeps its picture up to date. The factory copies a
 * node, fills it in and sets the id of the fabric, from which the button derives the id of the
 * clothes before it raises CustomizableIdChanged. The controller listens to that event and to the
 * model's VariationChanged, and after either one looks up the worn look again to choose the icon.
 */
#include "DefaultFabricCustomizableVariationButton.h"

#include "FabricVisualizerController.h"
#include "engine/node/find_original.h"
#include "story/customization/items/CustomizationItemVariationButton.h"
#include "story/customization/view/CustomizationSelectionWidget.h"
#include "story/rendering/textures/TextureWidget.h"

void DefaultFabricCustomizableVariationButton::Members(MemberList& m) {
    m("selection", selection_);
    m("icon", icon_);
}

const std::string& DefaultFabricCustomizableVariationButton::CustomizableId() const {
    return selection_->CustomizableId();
}

void DefaultFabricCustomizableVariationButton::SetCustomizableId(const std::string& id) {
    selection_->SetCustomizableId(id);
    const std::string_view suffix = FabricVisualizerController::suffix;
    mainCustomizableId_ = id;
    // Takes out each occurrence of the suffix, so "WrennaTorso_material" becomes "WrennaTorso".
    // The suffix mustn't be empty, or the loop would never end.
    for (std::size_t at; (at = mainCustomizableId_.find(suffix)) != std::string::npos;)
        mainCustomizableId_.erase(at, suffix.size());
    // Comes last, because the controller reads MainCustomizableId while it handles the event.
    CustomizableIdChanged.Raise(*this);
}

// ---------------------------------------------------------------- its picture
void DefaultFabricCustomizableVariationButtonController::InitializeComponent(Button& button) {
    // One connection to the model serves all buttons. It is made for the first and dropped with
    // the last.
    if (buttons_.empty())
        variationChanged_ = customizationModel_.VariationChanged.Connect(
            [this](const std::string& customizableId, const auto&...) {
                const auto found = std::ranges::find_if(buttons_, [&](const auto& one) {
                    return one.first->MainCustomizableId() == customizableId;
                });
                if (found != buttons_.end()) UpdateButton(*found->first);
            });
    UpdateButton(button);
    buttons_.emplace_back(&button, button.CustomizableIdChanged.Connect(
                                       [this](const Button& changed) { UpdateButton(changed); }));
}

void DefaultFabricCustomizableVariationButtonController::TeardownComponent(Button& button) {
    std::erase_if(buttons_, [&](const auto& one) { return one.first == &button; });
    if (buttons_.empty()) variationChanged_ = {};
}

// FabricVisualizer::GetIconIds and tools/archives/icons.cpp build the same id for the icon. If they
// differ, the button has no picture.
void DefaultFabricCustomizableVariationButtonController::UpdateButton(const Button& button) const {
    const std::string& worn = button.MainCustomizableId();
    const auto look = customizationModel_.TryGetVariation(worn);
    // Without a known variation there is no id to build, so the icon is hidden. A variation that
    // is known but has no id still gets a picture.
    button.Icon().Owner().SetActive(look.has_value());
    // "WrennaTorso" with the look "Red" gives "WrennaTorsoRed_default"; without an id for the look
    // it is "WrennaTorso_default".
    if (look) button.Icon().SetTextureId(worn + look->value_or("") + "_default");
}

// ---------------------------------------------------------------- the factory
std::unique_ptr<Node> FabricCustomizableVariationButtonFactory::TryCreateButton(
    const SharedCustomizable& customizable, const SharedVariation& variation) {
    const auto* const fabric = dynamic_cast<const FabricVariation*>(variation.get());
    // A variation with an id is a real fabric, which needs another kind of button.
    if (!fabric || fabric->id) return nullptr;
    const Node* const original = FindOriginal("Fabrics/DefaultFabricCustomizableVariationButton");
    if (!original) return nullptr;
    std::unique_ptr<Node> button = original->Copy();
    button->Find<CustomizationItemVariationButton>()->UpdateUI(*customizable, *variation, nullptr);
    button->Find<DefaultFabricCustomizableVariationButton>()->SetCustomizableId(customizable->Id());
    return button;
}
