/*
 * Connects the names of scene actions to the logic classes that run them, together with the
 * services each logic needs. One public function calls four static helpers, grouped by topic.
 * Besides actions, it registers a component class and the config that simple looks read.
 */
#include "AnimationActions.h"
#include "AnimationCategorizer.h"
#include "AppearanceActions.h"
#include "LookAtActions.h"
#include "PlacementActions.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "story/actions/ActionRegistration.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/animation/ICharacterAnimationCurves.h"
#include "story/characters/light/ICharacterHighlightController.h"
#include "story/characters/light/ICharacterLightController.h"
#include "story/characters/loading/ICharacterOffsetPositionController.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/ICharacterAttachmentController.h"
#include "story/characters/model/ICharactersController.h"
#include "story/stage/IFocalPointRegistry.h"
#include "story/stage/IMoveableController.h"

using People = ICharacterAnimationController;

static void RegisterPlacement() {
    // The types after the logic are its constructor's parameters, in the same order. A change to
    // the constructor has to be repeated here.
    AddSceneAction<PlaceCharacterLogic, ICharacterPlacementController, IMoveableController>(
        "PlaceCharacter");
    AddSceneAction<RemovePlacedCharacterLogic, ICharacterPlacementController, IMoveableController>(
        "RemovePlacedCharacter");
    AddSceneAction<DisableCharacterOffsetPositionLogic, ICharacterOffsetPositionController>(
        "DisableCharacterOffsetPosition");
}

static void RegisterAppearance() {
    AddSceneAction<RestoreCharacterCustomizationsLogic, ICharactersController>(
        "RestoreCharacterCustomizationsActionData");
    AddSceneAction<ShowDefaultCharacterCustomizationsLogic, ICharactersController>(
        "ShowDefaultCharacterCustomizationsActionData");
    // Names don't follow one pattern: some end in ActionData and some, like this one, are shorter
    // than the class name. Don't derive a name from its class, and don't align names for tidiness,
    // since scenes may refer to them.
    AddSceneAction<ShowCharacterLoadoutLogic, ICharactersController>("ShowLoadout");
    AddSceneAction<AddCharacterAttachmentActionLogic, ICharacterAttachmentController>(
        "AddCharacterAttachment");
    AddSceneAction<RemoveCharacterAttachmentActionLogic, ICharacterAttachmentController>(
        "RemoveCharacterAttachment");
    AddSceneAction<CharacterCustomizationHighlightActionLogic, ICharacterHighlightController>(
        "CharacterCustomizationHighlightActionData");
    AddSceneAction<SetCharacterLightingThemeActionLogic, ICharacterLightController>(
        "SetCharacterLightingThemeActionData");
}

static void RegisterAnimations() {
    AddSceneAction<PlayCharacterAnimationActionLogic, People>("PlayCharacterAnimation");
    AddSceneAction<QueueCharacterAnimationActionLogic, People>("QueueCharacterAnimation");
    AddSceneAction<QueueCharacterAnimatorDelayLogic, People>("QueueCharacterAnimatorDelay");
    AddSceneAction<SetCharacterIdleAnimationActionLogic, People>(
        "SetCharacterIdleAnimationActionData");
    AddSceneAction<SetCharacterBoneRotationActionLogic, People>(
        "SetCharacterBoneRotationActionData");
    // A component on a node, not a scene action, so it goes through another call and names no
    // services.
    RegisterComponent<AnimationCategorizer>("AnimationCategorizer");
}

static void RegisterLooks() {
    AddSceneAction<CharacterLookAtActionLogic, People, ILocationCamera, IFocalPointRegistry,
                   ICharacterAnimationCurves>("CharacterLookAtActionData");
    // Needs one service more than the plain look, because it fetches the person to build the names
    // of the bones.
    AddSceneAction<CharacterSimpleLookAtActionLogic, People, ILocationCamera, IFocalPointRegistry,
                   ICharacterAnimationCurves, ICharactersController>(
        "CameraSimpleLookAtActionData");  // existing scenes use this name
    AddSceneAction<CharacterStopLookAtActionLogic, People>("CharacterStopLookAtActionData");
    AddSceneAction<CameraLookAtActionLogic, People, ILocationCamera>("CameraLookAtActionData");
    // Uses the same constant as the lookup in CharacterSimpleLookAtActionLogic::Run, so the two
    // can't drift apart. Without this data, that Run ends without turning anyone.
    RegisterData<CharacterSimpleLookAtConfig>(CharacterSimpleLookAtConfig::path);
}

// The only function here that other files can call. A new helper has to be added to this list to
// take effect.
void RegisterCharacterActionClasses() {
    RegisterPlacement();
    RegisterAppearance();
    RegisterAnimations();
    RegisterLooks();
}
