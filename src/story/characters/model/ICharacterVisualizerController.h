// Connects the bodies of people with the looks that are chosen for them.
#pragma once

class CharacterVisualizer;

struct ICharacterVisualizerController {
    virtual ~ICharacterVisualizerController() = default;
    virtual void InitializeComponent(CharacterVisualizer& visualCharacter) = 0;
    virtual void TeardownComponent(CharacterVisualizer& component) = 0;
};

struct ICharacterVisualizerControllerProvider {
    virtual ~ICharacterVisualizerControllerProvider() = default;
    // Null for bodies that it doesn't handle.
    virtual ICharacterVisualizerController* TryGetVisualizer(
        CharacterVisualizer& characterVisualizer) = 0;
};

// Lets other modules handle some bodies with a controller of their own.
struct ICharacterVisualizerControllerRegistry {
    virtual ~ICharacterVisualizerControllerRegistry() = default;
    virtual void Add(ICharacterVisualizerControllerProvider& controllerProvider) = 0;
    virtual void Remove(ICharacterVisualizerControllerProvider& controllerProvider) = 0;
};
