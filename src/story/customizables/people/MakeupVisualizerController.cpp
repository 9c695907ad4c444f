/*
 * Offers the make-up of a category as variations of a person's customizable, and puts the chosen
 * item's picture, place and lip colour on the visualizer. The items either fill a new customizable
 * or are appended to one the person already has. Each choice goes through Show, which runs
 * LoadVariation as a fiber: it loads the item's prefab and then writes the result to the
 * visualizer.
 */
#include "MakeupVisualizerController.h"

MakeupVisualizerController::MakeupVisualizerController(const ItemVisualizerServices& services,
                                                       const IMakeupDatabase& database,
                                                       IPrefabLoaderFactory& prefabLoaderFactory)
    : ItemVisualizers(services),
      database_(database),
      loader_(prefabLoaderFactory.CreateLoader<MakeupTexture>()) {}

// ---------------------------------------------------------------- what can be chosen
SharedCustomizable MakeupVisualizerController::CreateCustomizable(
    std::string id, const MakeupVisualizer& visualizer, const Person& person) {
    auto made = NewCustomizable<Makeup>(std::move(id), visualizer, person);
    made->variationsList = VariationsOfCategory(database_, visualizer.category);
    // The list must not be empty here, because front() needs an element.
    made->defaultVariation = made->variationsList.front();
    return made;
}

// If a person has looks of their own in this category, make-up is added to them. "None" isn't,
// because one of those looks is the default.
void MakeupVisualizerController::JoinExistingCustomizable(const SharedCustomizable& customizable,
                                                          const MakeupVisualizer& visualizer) {
    const auto* const person = visualizer.Owner().FindAbove<Person>(Search::All);
    const auto joined = std::ranges::find(person->Customizables(), customizable);
    const auto makeups = VariationsOfCategory(database_, visualizer.category);
    // The order of the tests matters: joined is compared with the end before it is dereferenced,
    // and the size is checked before makeups[1] is read. If that item is already among the
    // variations, an earlier call has added them, and adding them again would make duplicates.
    if (joined == person->Customizables().end() || makeups.size() < 2 ||
        (*joined)->GetCharacterVariation(makeups[1]->Id()))
        return;
    for (const SharedVariation& makeup : makeups) {
        if (makeup->Id().empty()) continue;
        const auto added = std::make_shared<CharacterVariation>();
        added->id = makeup->Id();
        added->name = makeup->name;
        added->label = makeup->Label();
        added->isUserSelectable = true;
        (*joined)->variationsList.push_back(added);
    }
}

// ---------------------------------------------------------------- what is shown
void MakeupVisualizerController::Show(MakeupVisualizer& visualizer, const OptionalId&,
                                      const OptionalId& now) {
    loadingFibers_.Run(LoadVariation(visualizer, now), StepOnce::Yes);
}

Routine MakeupVisualizerController::LoadVariation(Ref<MakeupVisualizer> visualizer,
                                                  OptionalId variationId) {
    if (!visualizer->Enabled()) co_return;
    SharedTexture texture;
    Colour lips{0, 0, 0, 0};
    // Without an id, or with one the database doesn't know, the empty texture and transparent lips
    // from above are applied, which takes off earlier make-up.
    if (variationId && database_.TryGetItem(*variationId)) {
        EnumeratorResult<MakeupTexture*> loaded;
        co_yield loader_->LoadPrefab(*variationId, loaded);
        // Another item may have been chosen during the load. Without this test, a slow load would
        // overwrite the newer choice.
        if (!IsStillWanted(visualizer, variationId)) co_return;
        if (const MakeupTexture* const makeup = loaded.value) {
            // The target is set before the texture, because SetTexture is visible at once and
            // would show the picture in the old place.
            visualizer->SetTargetBL(makeup->targetBL);
            visualizer->SetTargetSize(makeup->targetSize);
            texture = makeup->texture.Texture();
            lips = makeup->lips;
        }
    }
    visualizer->SetTexture(std::move(texture));
    visualizer->SetLips(lips);
}
