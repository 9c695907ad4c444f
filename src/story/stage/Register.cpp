#include "FocalPoints.h"
#include "MoveableActions.h"
#include "MoveableController.h"
#include "MoveableStaticTransform.h"
#include "SceneFloor.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "story/characters/animation/ICharacterAnimationController.h"
#include "story/cutscenes/ActionRegistration.h"
#include "story/locations/ILocationSwitcher.h"

void RegisterStage(Container& c) {
    c.AddClass<FocalPointRegistry>("FocalPointSystemBuilder").As<IFocalPointRegistry>();
    c.AddClass<MoveableController>("MoveablesSystemBuilder").As<IMoveableController>();
}

void RegisterStageClasses() {
    RegisterComponent<Moveable>("Moveable");
    RegisterComponent<MoveableStaticTransform>("MoveableStaticTransform");
    RegisterComponent<SceneFloor>("SceneFloor");

    // Documents have had the names of these two crossed from the beginning.
    AddSceneAction<SetFocalPointLogic, IFocalPointRegistry>("AddFocalPointActionData");
    AddSceneAction<MoveFocalPointLogic, IFocalPointRegistry>("SetFocalPointActionData");

    AddSceneAction<PlaceMoveableAtCharacterBoneActionLogic, IMoveableController,
                   ICharacterAnimationController>("PlaceMoveableAtCharacterBoneActionData");
    AddSceneAction<MoveableFollowCharacterBoneActionLogic, IMoveableController,
                   ICharacterAnimationController>("MoveableFollowCharacterBoneActionData");
    AddSceneAction<MoveableStopFollowActionLogic, IMoveableController>(
        "MoveableStopFollowActionData");
    AddSceneAction<MoveableResetActionLogic, IMoveableController>("MoveableResetActionData");
    AddSceneAction<MoveableMoveActionLogic, IMoveableController>("MoveableMoveActionData");
    AddSceneAction<MoveableParentActionLogic, IMoveableController, ILocationSwitcher>(
        "MoveableParentActionData");
    AddSceneAction<MoveableTurnActionLogic, IMoveableController>("MoveableTurnActionData");
}
