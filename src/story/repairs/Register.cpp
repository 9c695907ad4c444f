#include "ActionHistoryExtractor.h"
#include "InterruptedSceneUndo.h"
#include "MergedStory.h"
#include "MissedLooks.h"
#include "StoryReloader.h"
#include "boot/di/Container.h"
#include "persistence/settings/SettingsSections.h"

void RegisterStoryRepairs(Container& c) {
    c.AddClass<StoryWork>("StoryWork");
    c.AddClass<ActionHistoryExtractor, ICutsceneLoader>("ActionHistoryExtractor")
        .As<IActionHistoryExtractor>();
    c.AddClass<StoryReloader, StoryWork, IEpisodeModel, IAutoCutsceneRunner,
               IHomeEpisodeFlowController, IMainViewController>("StoryReloader")
        .As<IStoryReloader>();

    c.AddClass<MergedStory, IUserSettings, ICustomizationModel, IEpisodeModel, IStoryReloader,
               ITransitionController, IMainViewController, IViewStack, IMainFlowEvents>(
        "MergedStory");

    AddSettings<MissedLooksPersistableState>(c, "missedlooks", Table::Private);
    c.AddClass<MissedLooks, ITaskTreeFactory, IActionHistoryExtractor, IConditionLogicRegistry,
               ICustomizationModel, IUserSettings, IAssetBundleUrlDatabase,
               IEpisodeAssetLoaderRegistry>("MissedLooks");
    c.AddClass<InterruptedSceneUndo, ICutsceneEvents, IChooseCustomizationFlowEvents,
               ICustomizationModel, ICustomizablesRegistry, IEpisodeModel, ITaskTreeFactory,
               IUserSettings, IEpisodeAssetLoaderRegistry>("InterruptedSceneUndo");
}
