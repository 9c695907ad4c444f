// Who joins the bodies of people with what is chosen for them.
#pragma once

class CharacterVisualizer;

struct ICharacterVisualizerController {
    virtual ~ICharacterVisualizerController() = default;
    virtual void InitializeComponent(CharacterVisualizer& visualCharacter) = 0;
    virtual void TeardownComponent(CharacterVisualizer& component) = 0;
};

struct ICharacterVisualizerControllerProvider {
    virtual ~ICharacterVisualizerControllerProvider() = default;
    // None for those that it doesn't want.
    virtual ICharacterVisualizerController* TryGetVisualizer(
        CharacterVisualizer& characterVisualizer) = 0;
};

// Other modules may claim bodies for a controller of their own.
struct ICharacterVisualizerControllerRegistry {
    virtual ~ICharacterVisualizerControllerRegistry() = default;
    virtual void Add(ICharacterVisualizerControllerProvider& controllerProvider) = 0;
    virtual void Remove(ICharacterVisualizerControllerProvider& controllerProvider) = 0;
};
