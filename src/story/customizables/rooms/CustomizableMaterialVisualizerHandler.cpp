/*
 * Keeps the active visualizers by customizable id and repaints them when the customization model
 * reports a change. InitializeComponent registers the variations, files the visualizer under its
 * id and shows the current choice; TeardownComponent takes the visualizer out again. Show decides
 * between the default material, one of the visualizer's own pictures and a texture that a fiber
 * loads. There is one fiber per visualizer, so that a load can be stopped when the choice changes.
 */
#include "CustomizableMaterialVisualizerHandler.h"

#include "CustomizableMaterial.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/rendering/textures/ITextureLoader.h"

#include <algorithm>

CustomizableMaterialVisualizerHandler::CustomizableMaterialVisualizerHandler(
    ITextureLoader& textureLoader, const ITextureDatabaseIdProvider& textureDatabaseIdProvider,
    ICustomizationModel& customizationModel, ICustomizablesRegistry& customizablesRegistry)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      textureLoader_(textureLoader),
      textureDatabaseIdProvider_(textureDatabaseIdProvider),
      customizationModel_(customizationModel),
      customizablesRegistry_(customizablesRegistry),
      variationChanged_(customizationModel.VariationChanged.Connect(
          [this](const std::string& id, const OptionalId&, const OptionalId& now) {
              // Several visualizers can share an id, and a choice then paints them together.
              for (Visualizer* const visualizer : GetVisualizers(id)) Show(*visualizer, now);
          })) {}

// ---------------------------------------------------------------- registration
void CustomizableMaterialVisualizerHandler::InitializeComponent(Visualizer& visualizer) {
    // Comes before Show, because LoadTexture looks up the variation's position in the registry.
    RegisterMaterialCustomizable(visualizer);
    const std::string& id = visualizer.CustomizableId();
    auto& sameId = visualizers_[id];
    // Keeps a visualizer from being listed, and so painted, twice.
    if (!std::ranges::count(sameId, &visualizer)) sameId.push_back(&visualizer);
    loaders_[&visualizer] = Fiber();
    // The model's answer is an optional around an optional. Both an unknown customizable and one
    // without a choice end up as nullopt, which shows the default.
    Show(visualizer, customizationModel_.TryGetVariation(id).value_or(std::nullopt));
}

// The customizable stays, so the player can still change things that are hidden.
void CustomizableMaterialVisualizerHandler::TeardownComponent(Visualizer& visualizer) {
    // Finds the list by the current id, so the id must be the same as when the visualizer was
    // initialized.
    std::erase(visualizers_[visualizer.CustomizableId()], &visualizer);
    // Drops the fiber as well, so that no key is left for a visualizer that may be destroyed.
    loaders_.erase(&visualizer);
}

void CustomizableMaterialVisualizerHandler::RegisterMaterialCustomizable(
    const Visualizer& visualizer) {
    auto customizable = std::make_shared<CustomizableMaterial>();
    customizable->id = visualizer.CustomizableId();
    customizable->name = visualizer.Owner().name;
    auto& variations = customizable->variationsList;
    // The archive's textures come first and in its order, because their positions are the indices
    // into the visualizer's textureData. With three of them, the custom pictures start at position
    // 3. If the archive is unknown, just the custom pictures are offered.
    if (const auto* const ids =
            textureDatabaseIdProvider_.TryGetTextureIds(visualizer.TextureDatabaseId()))
        for (const std::string& id : *ids)
            variations.push_back(std::make_shared<MaterialVariation>(id, "Material"));
    for (const auto& custom : visualizer.CustomTextures())
        variations.push_back(
            std::make_shared<MaterialVariation>(custom.id, custom.Name(), custom.isSelectable));
    customizablesRegistry_.RegisterCustomizable(std::move(customizable));
}

// Returns a copy, so a caller's loop isn't disturbed when visualizers come or go. Uses find,
// because operator[] would add an entry for an unknown id.
std::vector<CustomizableMaterialVisualizer*> CustomizableMaterialVisualizerHandler::GetVisualizers(
    const std::string& id) const {
    const auto found = visualizers_.find(id);
    return found != visualizers_.end() ? found->second : std::vector<Visualizer*>();
}

// ---------------------------------------------------------------- painting
void CustomizableMaterialVisualizerHandler::Show(Visualizer& visualizer,
                                                 const OptionalId& variationId) {
    // An empty id counts as no choice, like a missing one.
    if (variationId && !variationId->empty()) return StartTextureLoad(visualizer, *variationId);
    // Otherwise a texture that is still loading would replace the default.
    loaders_[&visualizer].Terminate();
    visualizer.ApplyDefault();
}

// If the visualizer has pictures of its own, the first one is used for unknown ids.
void CustomizableMaterialVisualizerHandler::StartTextureLoad(Visualizer& visualizer,
                                                             const std::string& variationId) {
    const auto& own = visualizer.CustomTextures();
    // Without pictures of its own, the visualizer has to wait for the texture loader. Its own
    // pictures are applied at once, and front() below relies on this return for the empty list.
    if (own.empty())
        return loaders_[&visualizer].Start(LoadTexture(this, &visualizer, variationId));
    const auto found =
        std::ranges::find(own, variationId, &CustomizableMaterialVisualizerCustomTexture::id);
    visualizer.ApplyCustom(found != own.end() ? *found : own.front());
}

// Everything the fiber needs after the load is in its parameters, which are copied into the
// coroutine. A reference to the id could dangle by then.
Routine CustomizableMaterialVisualizerHandler::LoadTexture(
    const CustomizableMaterialVisualizerHandler* self, Ref<Visualizer> visualizer,
    std::string variationId) {
    EnumeratorResult<SharedTexture> texture;
    co_yield self->textureLoader_.LoadTexture(variationId, texture);
    // The visualizer may have gone during the load, so the Ref is tested again. If no texture was
    // loaded, the previous look stays.
    if (texture.value && visualizer)
        visualizer->ApplyTexture(texture.value, self->GetTextureIndexFromCustomizableId(
                                                    visualizer->CustomizableId(), variationId));
}

std::size_t CustomizableMaterialVisualizerHandler::GetTextureIndexFromCustomizableId(
    const std::string& customizableId, const std::string& variationId) const {
    const SharedCustomizable customizable =
        customizablesRegistry_.TryGetCustomizableFromId(customizableId);
    if (!customizable) return 0;
    const auto variations = customizable->Variations();
    const auto found = std::ranges::find(variations, variationId,
                                         [](const auto& variation) { return variation->Id(); });
    // With the variations "oak", "pine" and "slate", "slate" gives 2. An unknown id gives 0 just
    // like "oak", so the result doesn't tell whether it was found.
    return found != variations.end() ? std::size_t(found - variations.begin()) : 0;
}

void CustomizableMaterialVisualizerHandler::RefreshAll() {
    // Loops over the map itself, which works because Show changes loaders_ but not visualizers_.
    for (const auto& [id, visualizers] : visualizers_)
        for (Visualizer* const visualizer : visualizers)
            Show(*visualizer, customizationModel_.TryGetVariation(id).value_or(std::nullopt));
}
