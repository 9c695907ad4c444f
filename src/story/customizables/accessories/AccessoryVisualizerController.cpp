#include "AccessoryVisualizerController.h"

#include "story/characters/model/ICharacterAttachmentController.h"

AccessoryVisualizerController::AccessoryVisualizerController(
    const ItemVisualizerServices& services, const IAccessoryDatabase& database,
    ICharacterAttachmentController& characterAttachmentController)
    : ItemVisualizers(services),
      database_(database),
      characterAttachmentController_(characterAttachmentController),
      instanceInitialized_(
          services.characterPlacementController.InitializeCharacterInstance.Connect(
              [this](const Node& character) { ShowStoredAccessories(character); })) {}

// ---------------------------------------------------------------- what can be chosen
SharedCustomizable AccessoryVisualizerController::CreateCustomizable(
    std::string id, const AccessoryVisualizer& visualizer, const Person& person) {
    auto made = NewCustomizable<Accessory>(std::move(id), visualizer, person);
    made->variationsList = VariationsOfCategory(database_, visualizer.category);
    return made;
}

// If a person has glasses of their own, those of the player are offered together with them.
void AccessoryVisualizerController::JoinExistingCustomizable(
    const SharedCustomizable& customizable, const AccessoryVisualizer& visualizer) {
    const auto& own = visualizer.FindCharacterConfiguration()->Customizables();
    const auto joined = std::ranges::find(own, customizable);
    std::vector<SharedVariation> accessories = VariationsOfCategory(database_, visualizer.category);
    accessories.erase(accessories.begin());  // "None"
    if (joined != own.end() && !accessories.empty() &&
        !customizable->GetVariation(accessories.front()->Id()))
        (*joined)->extraVariations = std::move(accessories);
}

// ---------------------------------------------------------------- what is worn
// Takes accessories off if the choice was removed while the person was away.
void AccessoryVisualizerController::Added(AccessoryVisualizer& visualizer, const std::string& id,
                                          const Person&) {
    services_.customizablesRegistry.AddPreferredVariationIds(id, visualizer.preferredVariationIds);
    if (!services_.customizationModel.TryGetVariation(id))
        Show(visualizer, std::nullopt, std::nullopt);
}

void AccessoryVisualizerController::Removed(AccessoryVisualizer& visualizer,
                                            const std::string& id) {
    services_.customizablesRegistry.RemovePreferredVariationIds(id,
                                                                visualizer.preferredVariationIds);
    attachmentFibers_.erase(visualizer.Number());
}

void AccessoryVisualizerController::ShowStoredAccessories(const Node& character) {
    for (auto* const one : character.FindAllBelow<AccessoryVisualizer>(Search::All))
        if (attachmentFibers_.try_emplace(one->Number()).second)
            if (const auto stored =
                    services_.customizationModel.TryGetVariation(one->CustomizableId()))
                Show(*one, std::nullopt, *stored);
}

// Puts on the chosen accessory if the person has been placed. Removes all others of its category,
// whatever has put them there.
void AccessoryVisualizerController::Show(AccessoryVisualizer& visualizer, const OptionalId& before,
                                         const OptionalId& now) {
    const std::string& person = visualizer.FindCharacterConfiguration()->characterGuid;
    const auto fiber = attachmentFibers_.find(visualizer.Number());
    const bool hasPlace = fiber != attachmentFibers_.end();
    if (hasPlace) fiber->second.Terminate();
    for (const Accessory* const item : database_.Items())
        if (item->id == now) {
            if (hasPlace)
                fiber->second.Start(characterAttachmentController_.AddAttachment(person, item->id));
        } else if (item->category == visualizer.category || item->id == before) {
            characterAttachmentController_.RemoveAttachment(person, item->id);
        }
}
