#pragma once
#include "CharacterVisualizer.h"
#include "ICharacterVisualizerController.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

#include <map>
#include <string>

class Character;
struct CharacterCustomization;
struct ICharactersController;

class CharacterVisualizerController final : public ICharacterVisualizerController {
public:
    explicit CharacterVisualizerController(ICharactersController& charactersController)
        : charactersController_(charactersController) {}

    void InitializeComponent(CharacterVisualizer& visualCharacter) override;
    void TeardownComponent(CharacterVisualizer& component) override;

private:
    // A person may have several bodies. They all follow one model, whose events are connected only
    // once.
    struct Bodies {
        std::vector<CharacterVisualizer*> visualizers;
        std::shared_ptr<Character> model;
        Connection added, removed, reload, loadout;
    };
    void ConnectEvents(Bodies& bodies, std::shared_ptr<Character> model);

    ICharactersController& charactersController_;
    std::map<std::string, Bodies> bodies_;
};

class CharacterVisualizerControllerRegistry final : public ICharacterVisualizerController,
                                                    public ICharacterVisualizerControllerRegistry {
public:
    explicit CharacterVisualizerControllerRegistry(ICharacterVisualizerController& usual)
        : defaultVisualizer_(usual) {}

    void Add(ICharacterVisualizerControllerProvider& controllerProvider) override;
    void Remove(ICharacterVisualizerControllerProvider& controllerProvider) override;
    void InitializeComponent(CharacterVisualizer& visualCharacter) override;
    void TeardownComponent(CharacterVisualizer& component) override;

private:
    ICharacterVisualizerController& ControllerOf(CharacterVisualizer& visualizer) const;

    ICharacterVisualizerController& defaultVisualizer_;
    std::vector<ICharacterVisualizerControllerProvider*> controllerProviders_;
};

class CharacterVisualizerHandler : ComponentLifecycleHandler<CharacterVisualizer> {
public:
    explicit CharacterVisualizerHandler(ICharacterVisualizerController& controller)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable), controller_(controller) {}

private:
    void InitializeComponent(CharacterVisualizer& visualizer) override {
        controller_.InitializeComponent(visualizer);
    }
    void TeardownComponent(CharacterVisualizer& visualizer) override {
        controller_.TeardownComponent(visualizer);
    }
    ICharacterVisualizerController& controller_;
};
