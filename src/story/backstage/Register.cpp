#include "BackStageMainView.h"
#include "BackStageSystem.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "foundation/console/commands.h"
#include "level/next/IMainProgressionModel.h"
#include "mainflow/IMainFlowEvents.h"
#include "mainflow/IMainFlowPlacementsInvoker.h"
#include "mainflow/IMainViewController.h"
#include "persistence/settings/SettingsSections.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/ICharactersController.h"
#include "story/customization/choosing/IChooseCustomizationCameraAnimator.h"
#include "story/customization/choosing/IChooseCustomizationFlowFactory.h"
#include "story/customization/choosing/ICustomizationAvailabilityProvider.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/stage/spinning/ICharacterSpinnerController.h"
#include "story/transitions/ITransitionController.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/tutorials/TutorialRegistries.h"

void RegisterBackStage(Container& c) {
    AddSettings<BackStageTutorialsState>(c, "bstut", Table::Private);
    AddSection<BackStageConfiguration>(c, "BackStage");
    c.AddClass<BackStageModelServices, IConfigGetter<BackStageConfiguration>, IMainProgressionModel,
               IEpisodeProgressionModel, IUserSettingsGetter<BackStageTutorialsState>,
               IUserSettings, IAnalytics, TutorialConditionRegistry, IMainFlowPlacementsInvoker,
               IMainFlowEvents, Commands>("BackStageModelServices")
        .As<BackStageModelServices>();
    c.AddClass<BackStageFlowServices, IFlowStack, IFullScreenManager, IViewStack,
               ITransitionController, ILocationCamera, IBackgroundCutsceneController,
               ICharactersController, ICharacterPlacementController, IMainViewController,
               IHomeEpisodeFlowController>("BackStageFlowServices")
        .As<BackStageFlowServices>();
    c.AddClass<PresenterWardrobeServices, IChooseCustomizationFlowFactory,
               IChooseCustomizationCameraAnimatorFactory, ICharacterSpinnerController,
               ICharacterPlacementController, ICustomizablesRegistry,
               ICustomizationAvailabilityProviderRegistry>("PresenterWardrobeServices")
        .As<PresenterWardrobeServices>();
    c.AddClass<BackStageSystem, BackStageModelServices, BackStageFlowServices,
               PresenterWardrobeServices, ICustomizationCameraPointProviderRegistry>(
        "BackStageSystem");
}

void RegisterBackStageClasses() {
    RegisterComponent<BackStageButton>("BackStageButton");
    RegisterComponent<BackStageCharacterAnimator>("BackStageCharacterAnimator");
    RegisterComponent<BackStageLockedCharacterView>("BackStageLockedCharacterView");
    RegisterComponent<BackStageMainView>("BackStageMainView");
    RegisterComponent<BackStagePresenterButton>("BackStagePresenterButton");
    RegisterComponent<BackStagePersonArea>("BackStagePersonArea");
    RegisterComponent<DressingPoint>("DressingPoint");
    RegisterData<BackStageSetup>(BackStageSetup::path);
    AddBackStageEvents(EventClasses::All());
}
