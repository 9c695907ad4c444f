#include "AnimationActions.h"
#include "AnimationCategorizer.h"
#include "AppearanceActions.h"
#include "PlacementActions.h"
#include "engine/node/component_classes.h"
#include "story/cutscenes/ActionRegistration.h"

void RegisterCharacterActionClasses() {
    AddSceneAction<DisableCharacterOffsetPositionLogic, ICharacterOffsetPositionController>(
        "DisableCharacterOffsetPosition");

    AddSceneAction<RestoreCharacterCustomizationsLogic, ICharactersController>(
        "RestoreCharacterCustomizationsActionData");
    AddSceneAction<ShowDefaultCharacterCustomizationsLogic, ICharactersController>(
        "ShowDefaultCharacterCustomizationsActionData");
    AddSceneAction<ShowCharacterLoadoutLogic, ICharactersController>("ShowLoadout");
    AddSceneAction<AddCharacterAttachmentActionLogic, ICharacterAttachmentController>(
        "AddCharacterAttachment");
    AddSceneAction<RemoveCharacterAttachmentActionLogic, ICharacterAttachmentController>(
        "RemoveCharacterAttachment");

    using People = ICharacterAnimationController;
    AddSceneAction<PlayCharacterAnimationActionLogic, People>("PlayCharacterAnimation");
    AddSceneAction<QueueCharacterAnimationActionLogic, People>("QueueCharacterAnimation");
    AddSceneAction<QueueCharacterAnimatorDelayLogic, People>("QueueCharacterAnimatorDelay");
    AddSceneAction<SetCharacterIdleAnimationActionLogic, People>(
        "SetCharacterIdleAnimationActionData");
    AddSceneAction<SetCharacterBoneRotationActionLogic, People>(
        "SetCharacterBoneRotationActionData");
    RegisterComponent<AnimationCategorizer>("AnimationCategorizer");
}
