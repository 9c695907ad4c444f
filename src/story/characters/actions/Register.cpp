#include "LookAtActions.h"
#include "engine/node/content_check.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/animation/ICharacterAnimationController.h"
#include "story/characters/animation/ICharacterAnimationCurves.h"
#include "story/characters/model/ICharactersController.h"
#include "story/cutscenes/ActionRegistration.h"
#include "story/stage/IFocalPointRegistry.h"

void RegisterCharacterActionClasses() {
    AddSceneAction<CharacterLookAtActionLogic, ICharacterAnimationController, ILocationCamera,
                   IFocalPointRegistry, ICharacterAnimationCurves>("CharacterLookAtActionData");
    AddSceneAction<CharacterSimpleLookAtActionLogic, ICharacterAnimationController, ILocationCamera,
                   IFocalPointRegistry, ICharacterAnimationCurves, ICharactersController>(
        "CameraSimpleLookAtActionData");  // it has always been called so
    AddSceneAction<CharacterStopLookAtActionLogic, ICharacterAnimationController>(
        "CharacterStopLookAtActionData");
    AddSceneAction<CameraLookAtActionLogic, ICharacterAnimationController, ILocationCamera>(
        "CameraLookAtActionData");
    RegisterData<CharacterSimpleLookAtConfig>(CharacterSimpleLookAtConfig::path);
}
