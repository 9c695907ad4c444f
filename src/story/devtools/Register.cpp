#include "StageCommands.h"
#include "boot/di/Container.h"
#include "foundation/console/commands.h"
#include "mainflow/IMainViewController.h"
#include "story/cameras/ICustomizationCameraAnimatorFactory.h"
#include "story/characters/light/ICharacterLightController.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/cutscenes/CutsceneSystem.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/stage/CutsceneEffects.h"
#include "story/stage/IFocalPointRegistry.h"
#include "story/stage/IStoryPrefabsController.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"

void RegisterStageCommands(Container& c) {
    c.AddClass<StageCommandServices, Commands, CutsceneFactory, ICutsceneEvents, ISkipController,
               IBackgroundCutsceneController, IHomeEpisodeFlowController, ITransitionController,
               ICustomizationCameraAnimatorFactory, IViewStack, IViewPresentation,
               IMainViewController, ICharacterPlacementController, IFocalPointRegistry,
               IStoryPrefabsController, CutsceneEffectPlayer, ICharacterLightController>(
         "StageCommandServices")
        .As<StageCommandServices>();
    c.AddClass<StageCommands, StageCommandServices>("StageCommands");
}
