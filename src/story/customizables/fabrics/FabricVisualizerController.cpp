/*
 * Offers fabrics for pieces of clothing and puts the chosen one on them. CreateCustomizable builds
 * the choice, while Added and Removed enter and withdraw the fabrics that a piece prefers. Show
 * starts Load, which waits for the texture and then sets shine and cloth together.
 * TryGetVisualizerFromCustomizableId goes the other way and finds the visualizer that belongs to a
 * certain look.
 */
#include "FabricVisualizerController.h"

#include "IFabricTypeDatabase.h"
#include "IFabricVariationsGetter.h"
#include "PreferredFabrics.h"
#include "story/characters/model/VisualCharacterElements.h"
#include "story/rendering/textures/ITextureLoader.h"

// ---------------------------------------------------------------- what can be chosen
std::string FabricVisualizerController::MainIdFor(const FabricVisualizer& visualizer,
                                                  const Person& person) const {
    return person.characterGuid + visualizer.category;
}

std::string FabricVisualizerController::IdFor(const FabricVisualizer& visualizer,
                                              const Person& person) const {
    // The suffix keeps the choice of fabric apart from the choice of the clothes themselves:
    // "WrennaTorso" becomes "WrennaTorso_material". The button for no fabric removes it again.
    return MainIdFor(visualizer, person) + suffix;
}

SharedCustomizable FabricVisualizerController::CreateCustomizable(
    std::string id, const FabricVisualizer& visualizer, const Person& person) {
    auto customizable = NewCustomizable<Fabric>(std::move(id), visualizer, person);
    customizable->variationsList = fabrics_.fabricVariationsGetter.GetVariations(true, {"Fabrics"});
    // The list is never empty, because GetVariations puts the choice of no fabric in front.
    customizable->defaultVariation = customizable->variationsList.front();
    return customizable;
}

void FabricVisualizerController::Added(FabricVisualizer& visualizer, const std::string& id,
                                       const Person&) {
    if (const auto* const fabrics = visualizer.Owner().Find<PreferredFabrics>())
        services_.customizablesRegistry.AddPreferredVariationIds(id,
                                                                 fabrics->PreferredVariationIds());
}

void FabricVisualizerController::Removed(FabricVisualizer& visualizer, const std::string& id) {
    // Has to name the same ids as Added did, or some preferences would stay behind in the
    // registry.
    if (const auto* const fabrics = visualizer.Owner().Find<PreferredFabrics>())
        services_.customizablesRegistry.RemovePreferredVariationIds(
            id, fabrics->PreferredVariationIds());
}

// ---------------------------------------------------------------- showing it
void FabricVisualizerController::Show(FabricVisualizer& visualizer, const OptionalId&,
                                      const OptionalId& now) {
    loadingFibers_.Run(Load(this, visualizer, now), StepOnce::Yes);
}

// Takes the id by value and the visualizer as a Ref, because the routine can go on after Show has
// returned and references to its arguments may have ended.
Routine FabricVisualizerController::Load(const FabricVisualizerController* self,
                                         Ref<FabricVisualizer> visualizer, OptionalId fabricId) {
    const FabricServices& s = self->fabrics_;
    const Fabric* const fabric = fabricId ? s.fabricDatabase.TryGetItem(*fabricId) : nullptr;
    const std::string type = fabric ? fabric->typeId : "";
    EnumeratorResult<SharedTexture> cloth;
    // Only a known fabric has to be waited for. Without one, or with an id the database doesn't
    // have, the routine runs through in its first step.
    if (fabric) co_yield s.textureLoader.LoadTexture(fabric->id, cloth);
    // Another fabric may have been chosen during loading. Without this check, a texture that
    // arrives late would replace the newer choice.
    if (!self->IsStillWanted(visualizer, fabricId)) co_return;
    visualizer->SetShine(s.fabricTypeDatabase.GetFabricLutTexture(type));
    visualizer->SetTexture(cloth.value);
}

// ---------------------------------------------------------------- finding it
FabricVisualizer* FabricVisualizerController::TryGetVisualizerFromCustomizableId(
    const std::string& customizableId, const std::string& variationId) const {
    const CharacterCustomization* look = nullptr;
    for (FabricVisualizer* const visualizer : VisualizersOf(customizableId)) {
        // Here variationId names a look of the clothes, not a fabric. Once a person has supplied
        // the look, it is kept for the remaining visualizers.
        if (!look)
            if (const auto* const person = visualizer->Owner().FindAbove<Person>(Search::All))
                look = person->TryGetCustomisation(variationId);
        auto* const shown = visualizer->Owner().Find<VisibilityToggleVisualCharacterElement>();
        // Several looks can have visualizers under the same id, so the one wanted is on an element
        // that belongs to this look. Nodes without such an element are passed over.
        if (look && shown && look->HasElement(shown->Id())) return visualizer;
    }
    return nullptr;
}
