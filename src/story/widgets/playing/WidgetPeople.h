// The people of one widget. They come as the player has dressed them; what changes on them there is
// forgotten with them, and whoever is in the place as well knows nothing of it.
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
    PauseController neverPaused_;  // people in views go on while the place stands still

public:
    CharacterAnimationController animations;
    MoveableController moveables{this};

private:
    ICharacterVisualizerController* TryGetVisualizer(
        CharacterVisualizer& characterVisualizer) override;
    void PutOnAccessories(const std::string& characterId, const Node& character);

    const WidgetPeopleServices s_;
    FiberRunner dressing_;
    const Connection instantiated_, placed_, removed_;
};
