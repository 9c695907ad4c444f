#include "CutsceneEffects.h"
#include "FocalPoints.h"
#include "MoveableActions.h"
#include "MoveableController.h"
#include "MoveableStaticTransform.h"
#include "SceneFloor.h"
#include "StoryPrefabs.h"
#include "boot/di/Container.h"
#include "cloud/assets/IPrefabLoader.h"
#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "story/actions/ActionRegistration.h"
#include "story/characters/animation/ICharacterAnimationController.h"
#include "story/locations/ILocationSwitcher.h"

void RegisterStage(Container& c) {
    c.AddClass<FocalPointRegistry>("FocalPointSystemBuilder").As<IFocalPointRegistry>();
    c.AddClass<MoveableController>("MoveablesSystemBuilder").As<IMoveableController>();
    c.AddClass<CutsceneEffectPlayer, IPrefabLoaderFactory, ILocationSwitcher>(
         "CutsceneEffectSystem")
        .As<CutsceneEffectPlayer>();
    constexpr auto prefabs = "PrefabActionsSystem";
    c.Add<PrefabActionsSystem, IDownloadRequestFactory, IExistenceQuerier, ILocationSwitcher>(
        prefabs);
    c.Provides(prefabs, &PrefabActionsSystem::controller).As<IStoryPrefabsController>();
}

void RegisterStageClasses() {
    RegisterComponent<Moveable>("Moveable");
    RegisterComponent<MoveableStaticTransform>("MoveableStaticTransform");
    RegisterComponent<SceneFloor>("SceneFloor");

    RegisterComponent<CutsceneEffect>("CutsceneEffect");
    AddSceneAction<PlayEffectActionLogic, CutsceneEffectPlayer>("PlayEffect");
    AddSceneAction<StopEffectsActionLogic, CutsceneEffectPlayer>("StopEffects");
    AddPackedFiles("Effects/");

    AddSceneAction<PlaceStoryPrefabAction, IStoryPrefabsController>("PlacePrefab");
    RegisterData<StoryPrefabsFolderPaths>(StoryPrefabsFolderPaths::path);
    AddPackedFiles("StoryObjects/");

    // In scene files, setting a focal point is called "Add", and moving one is called "Set".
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
