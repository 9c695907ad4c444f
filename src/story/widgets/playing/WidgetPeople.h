// The people of one widget. They first look as the player has dressed them. Changes during the
// scene are lost with the widget, and don't affect the same people in the story's place.
#pragma once
#include "foundation/fibers/fiber_runner.h"
#include "story/characters/animation/CharacterAnimationController.h"
#include "story/characters/loading/CharacterPlacementController.h"
#include "story/characters/model/CharacterAttachmentController.h"
#include "story/characters/model/CharacterVisualizerController.h"
#include "story/characters/model/CharactersController.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/CustomizationModel.h"
#include "story/cutscenes/PauseController.h"
#include "story/stage/MoveableController.h"

struct ICustomizationItemCollection;

struct WidgetPeopleServices {
    ICharacterLoader& characterLoader;
    ICharacterAttachmentLoader& attachmentLoader;
    IBundledShaderMaterialPatcher& shaderMaterialPatcher;
    ICharacterVisualizerControllerRegistry& visualizerControllers;
    ITextureDatabaseIdProvider& textureDatabaseIdProvider;
    ICustomizationItemCollection& customizationItems;
    IUserSettings& userSettings;
    IAnalytics& analytics;
};

class WidgetPeople final : ICharacterVisualizerControllerProvider {
public:
    WidgetPeople(const WidgetPeopleServices& services, int layer);
    ~WidgetPeople();

    CustomizationModel customizationModel;
    CustomizablesRegistry customizablesRegistry;

private:
    CharactersCustomizationController choices_{customizationModel};

public:
    CharactersController characters;
    CharacterPlacementController placement;
    CharacterAttachmentController attachments;

private:
    CharacterVisualizerController visualizers_{characters};
    CharacterAnimatorRegistry animators_;
    PauseController
        unusedPauseController_;  // people in views keep moving while the place is paused

public:
    CharacterAnimationController animations;
    MoveableController moveables{this};

private:
    ICharacterVisualizerController* TryGetVisualizer(
        CharacterVisualizer& characterVisualizer) override;
    void PutOnAccessories(const std::string& characterId, const Node& character);

    const WidgetPeopleServices services_;
    FiberRunner dressingFibers_;
    const Connection instantiated_, placed_, removed_;
};
