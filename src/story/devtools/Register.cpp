#include "ActionHistoryExtractor.h"
#include "BrokenOffScene.h"
#include "CharacterCustomizablesRegistry.h"
#include "CustomizablesUnlocker.h"
#include "MergedStory.h"
#include "MissedLooks.h"
#include "StageCommands.h"
#include "StoryReloader.h"
#include "TaskCheatCommands.h"
#include "TaskCheatFlow.h"
#include "TaskCheatingCustomizableRegistry.h"
#include "TaskJumper.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "foundation/console/commands.h"
#include "mainflow/IMainViewController.h"
#include "persistence/settings/SettingsSections.h"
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

struct IAutoCutsceneRunner;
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
    c.AddClass<StoryWork>("StoryWork");
    c.AddClass<ActionHistoryExtractor, ICutsceneLoader>("ActionHistoryExtractor")
        .As<IActionHistoryExtractor>();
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
    c.AddClass<StoryReloader, StoryWork, IEpisodeModel, IAutoCutsceneRunner,
               IHomeEpisodeFlowController, IMainViewController>("StoryReloader")
        .As<IStoryReloader>();
    c.AddClass<MergedStory, IUserSettings, ICustomizationModel, IEpisodeModel, IStoryReloader,
               ITransitionController, IMainViewController, IViewStack, IMainFlowEvents>(
        "MergedStory");

    c.AddClass<TaskJumper, IEpisodeModel, ITaskTreeFactory, ICustomizablesUnlockerFactory,
               IStoryReloader>("TaskJumper");
    c.AddClass<TaskCheatFlowFactory, IViewStack, TaskJumper>("TaskCheatFlowFactory")
        .As<ITaskCheatFlowFactory>();
    c.AddClass<TaskCheatCommands, Commands, TaskJumper, IStoryReloader, ITaskCheatFlowFactory,
               IFlowStack, IViewStack, IMainViewController>("TaskCheatCommands");
}

void RegisterMissedLooks(Container& c) {
    AddSettings<MissedLooksPersistableState>(c, "missedlooks", Table::Private);
    c.AddClass<MissedLooks, ITaskTreeFactory, IActionHistoryExtractor, IConditionLogicRegistry,
               ICustomizationModel, IUserSettings, IAssetBundleUrlDatabase,
               IEpisodeAssetLoaderRegistry>("MissedLooks");
    c.AddClass<BrokenOffScene, ICutsceneEvents, IChooseCustomizationFlowEvents, ICustomizationModel,
               ICustomizablesRegistry, IEpisodeModel, ITaskTreeFactory, IUserSettings,
               IEpisodeAssetLoaderRegistry>("BrokenOffScene");
}

void RegisterTaskCheatingClasses() {
    RegisterComponent<TaskCheatView>("TaskCheatView");
    RegisterComponent<TaskCheatViewItem>("TaskCheatViewItem");
}
