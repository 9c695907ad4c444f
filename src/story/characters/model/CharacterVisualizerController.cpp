#include "CharacterVisualizerController.h"

#include "Character.h"
#include "CharacterVisualizer.h"
#include "ICharactersController.h"
#include "engine/node/node.h"

#include <algorithm>

// ---------------------------------------------------------------- bodies and their models
void CharacterVisualizerController::InitializeComponent(CharacterVisualizer& visualCharacter) {
    auto* const configuration = visualCharacter.Owner().Find<CharacterCustomizationConfiguration>();
    if (!configuration) return;
    const std::string& id = configuration->characterGuid;
    auto model = charactersController_.GetCharacter(id);
    if (!model) model = charactersController_.CreateCharacter(id, configuration);
    visualCharacter.Initialize(model);
    visualCharacter.ReloadCustomizations();
    Bodies& bodies = bodies_[id];
    bodies.visualizers.push_back(&visualCharacter);
    if (bodies.model != model) ConnectEvents(bodies, std::move(model));
}

void CharacterVisualizerController::ConnectEvents(Bodies& bodies,
                                                  std::shared_ptr<Character> model) {
    const auto each = [&bodies](auto call) {
        return [&bodies, call](Character&, auto&&... change) {
            const auto all = bodies.visualizers;
            for (CharacterVisualizer* const visualizer : all) call(*visualizer, change...);
        };
    };
    bodies.added = model->CustomizationAdded.Connect(
        each([](CharacterVisualizer& body, const CharacterCustomization& customization) {
            body.CustomizationAdded(customization);
        }));
    bodies.removed = model->CustomizationRemoved.Connect(
        each([](CharacterVisualizer& body, const CharacterCustomization& customization) {
            body.RemoveCustomization(customization);
        }));
    bodies.reload = model->ReloadVisuals.Connect(
        each([](CharacterVisualizer& body) { body.ReloadCustomizations(); }));
    bodies.loadout = model->TemporaryLoadoutSet.Connect(
        each([](CharacterVisualizer& body, const CharacterLoadout& loadout) {
            body.ShowLoadout(loadout);
        }));
    bodies.model = std::move(model);
}

void CharacterVisualizerController::TeardownComponent(CharacterVisualizer& component) {
    auto* const configuration = component.Owner().Find<CharacterCustomizationConfiguration>();
    if (!configuration) return;
    const std::string& id = configuration->characterGuid;
    charactersController_.DestroyCharacter(id, configuration);
    if (const auto found = bodies_.find(id); found != bodies_.end())
        std::erase(found->second.visualizers, &component);
}

// ---------------------------------------------------------------- choosing the controller
void CharacterVisualizerControllerRegistry::Add(
    ICharacterVisualizerControllerProvider& controllerProvider) {
    controllerProviders_.push_back(&controllerProvider);
}

void CharacterVisualizerControllerRegistry::Remove(
    ICharacterVisualizerControllerProvider& controllerProvider) {
    const auto found = std::ranges::find(controllerProviders_, &controllerProvider);
    if (found != controllerProviders_.end()) controllerProviders_.erase(found);
}

ICharacterVisualizerController& CharacterVisualizerControllerRegistry::ControllerOf(
    CharacterVisualizer& visualizer) const {
    for (auto* const provider : controllerProviders_)
        if (auto* const controller = provider->TryGetVisualizer(visualizer)) return *controller;
    return defaultVisualizer_;
}

void CharacterVisualizerControllerRegistry::InitializeComponent(
    CharacterVisualizer& visualCharacter) {
    ControllerOf(visualCharacter).InitializeComponent(visualCharacter);
}

void CharacterVisualizerControllerRegistry::TeardownComponent(CharacterVisualizer& component) {
    ControllerOf(component).TeardownComponent(component);
}
