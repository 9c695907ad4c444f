/*
 * Registers the scene system with the container, and the record classes under the ids that scene
 * files use. The system owns the controller and the logic registration, and the container offers
 * both through their interfaces.
 */
#include "LevelCutsceneActions.h"
#include "LevelCutsceneAnimations.h"
#include "LevelCutsceneMoveables.h"
#include "RegisterLevelCutsceneLogic.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "story/actions/ActionRegistration.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/stage/IMoveableController.h"

void RegisterLevelScenes(Container& c) {
    using System = LevelCutsceneSystem;
    // Both Provides calls must use this same name, because they point at members of the system
    // added under it.
    constexpr auto name = "LevelCutsceneSystem";
    // The types are listed in the order of the system's constructor parameters.
    c.Add<System, ICharacterPlacementController, IActionLogicRegistry, IMoveableController,
          ICharacterAnimationController, ILevelSessionEvents>(name);
    c.Provides(name, &System::levelCutscenesController)
        .As<ILevelCutscenesController, ILevelCutsceneFocalPointRegistry>();
    c.Provides(name, &System::registerLevelCutsceneLogic).As<IRegisterLevelCutsceneLogic>();
    c.AddClass<ComponentInjector<IInjectLevelCutscenesController, ILevelCutscenesController>,
               ILevelCutscenesController>("LevelCutscenesControllerLifecycleHandler");
}

// Some ids differ from the names of the classes, because existing files use them.
void RegisterLevelSceneClasses() {
    using Kind = Kinds<ActionData>;
    Kind::Add<LevelCutscenePauseData>("LevelCutscenePauseData");
    Kind::Add<LevelCutsceneFocalPointData>("LevelCutsceneFocalPointData");
    Kind::Add<LevelCutsceneDisableObjectData>("LevelCutsceneDisableObjectData");
    Kind::Add<LevelCharacterLoadoutLogicData>("LevelCharacterLoadout");
    // The one record here without a logic: RegisterLogic adds nine logics for these ten classes.
    Kind::Add<LevelCutsceneBeginLevelData>("LevelCutsceneBeginLevelData");
    Kind::Add<LevelCutsceneMoveableData>("LevelCutsceneMoveableData");
    Kind::Add<LevelCutsceneTimedMoveableData>("LevelCutsceneTimedMoveableData");
    Kind::Add<LevelCutsceneEndStateMoveableLogicData>("LevelCutsceneEndStateMoveableData");
    Kind::Add<LevelCutsceneMovesBasedAnimationData>("LevelCutsceneMoveBasedAnimationData");
    // Despite its id, this record uses no timer. It plays its animations once the level has ended
    // in its TriggerState.
    Kind::Add<LevelCutsceneEndStateAnimationData>("LevelCutsceneTimedAnimationData");
}
