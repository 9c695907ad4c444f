#include "CharacterCustomizablesRegistry.h"
#include "CustomizablesUnlocker.h"
#include "StageCommands.h"
#include "TaskCheatCommands.h"
#include "TaskCheatFlow.h"
#include "TaskCheatingCustomizableRegistry.h"
#include "TaskJumper.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "foundation/console/commands.h"
#include "mainflow/IMainViewController.h"
#include "story/cameras/moves/ICustomizationCameraAnimatorFactory.h"
#include "story/characters/light/ICharacterLightController.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/cutscenes/CutsceneCommands.h"
#include "story/cutscenes/CutsceneSystem.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/stage/CutsceneEffects.h"
#include "story/stage/IFocalPointRegistry.h"
#include "story/stage/IStoryPrefabsController.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"

struct ICustomizableInfoGetter;
struct IEpisodeModel;
struct ITaskTreeFactory;

void RegisterStageCommands(Container& c) {
    c.AddClass<StageCommandServices, Commands, CutsceneFactory, ICutsceneEvents, ISkipController,
               IBackgroundCutsceneController, IHomeEpisodeFlowController, ITransitionController,
               ICustomizationCameraAnimatorFactory, IViewStack, IMainViewController,
               ICharacterPlacementController, IFocalPointRegistry, IStoryPrefabsController,
               CutsceneEffectPlayer, ICharacterLightController, IEpisodeModel, IFlowStack,
               CutsceneCommands>("StageCommandServices")
        .As<StageCommandServices>();
    c.AddClass<StageCommands, StageCommandServices>("StageCommands");
}

void RegisterTaskCheating(Container& c) {
    c.AddClass<CharacterCustomizablesRegistry, ICutsceneInfoDatabaseFactory, ICharacterLoader>(
         "CharacterCustomizablesRegistry")
        .As<ICharacterCustomizablesRegistry>();
    c.AddClass<TaskCheatingCustomizableRegistry, ICustomizablesRegistry, ICustomizableInfoGetter>(
        "TaskCheatingCustomizableRegistry");
    c.AddClass<CustomizablesUnlockerServices, ICustomizationModel, IActionHistoryExtractor,
               TaskCheatingCustomizableRegistry, ICharactersController, IUserSettings,
               ICharacterCustomizablesRegistry, IConditionLogicRegistry, StoryWork>(
        "CustomizablesUnlockerServices");
    c.AddClass<CustomizablesUnlockerFactory, CustomizablesUnlockerServices>(
         "TaskCheatingSystemBuilder")
        .As<ICustomizablesUnlockerFactory>();

    c.AddClass<TaskJumper, IEpisodeModel, ITaskTreeFactory, ICustomizablesUnlockerFactory,
               IStoryReloader>("TaskJumper");
    c.AddClass<TaskCheatFlowFactory, IViewStack, TaskJumper>("TaskCheatFlowFactory")
        .As<ITaskCheatFlowFactory>();
    c.AddClass<TaskCheatCommands, Commands, TaskJumper, IStoryReloader, ITaskCheatFlowFactory,
               IFlowStack, IViewStack, IMainViewController>("TaskCheatCommands");
}

void RegisterTaskCheatingClasses() {
    RegisterComponent<TaskCheatView>("TaskCheatView");
    RegisterComponent<TaskCheatViewItem>("TaskCheatViewItem");
}
