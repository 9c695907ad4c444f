#include "TutorialCompleteSteps.h"
#include "TutorialOverlayView.h"
#include "ViewTutorialsSystem.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "persistence/settings/SettingsSections.h"

void RegisterViewTutorials(Container& c) {
    using System = ViewTutorialsSystem;
    using State = TutorialPersistableState;
    using Config = ViewTutorialsConfiguration;
    AddSettings<State>(c, "menuTutorial", Table::Private);
    AddSection<Config>(c, "ViewTutorialsConfiguration");

    constexpr auto system = "ViewTutorialsSystemComposer";
    c.Add<System, IViewPresentation, IViewStack, IInputController, IAnalytics, IUserSettings,
          IUserSettingsGetter<State>, IConfigGetter<Config>>(system);
    c.Provides(system, &System::tutorials).As<ITutorials>();
    c.Provides(system, &System::viewQuery).As<ITutorialInvoker, ITutorialViewQuery>();
    c.Provides(system, &System::persistence).As<ITutorialPersistence>();
    c.Provides(system, &System::enabledState).As<ITutorialBlockerRegistry>();
    c.Provides(system, &System::events);
    c.Provides(system, &System::database);
    c.Provides(system, &System::conditions);
    c.Provides(system, &System::models);
    c.Provides(system, &System::viewEventHandlers);
    c.Provides(system, &System::dataProviders);
}

void RegisterViewTutorialClasses() {
    RegisterComponent<TutorialOverlayView>("TutorialOverlayView");
    RegisterComponent<TutorialStepContent>("TutorialStepContent");
    RegisterComponent<TutorialElementFollower>("TutorialElementFollower");
    RegisterComponent<TutorialElementHighlight>("TutorialElementHighlight");
    RegisterComponent<TutorialElementLayerChanger>("TutorialElementLayerChanger");
    RegisterComponent<TutorialElementWaitForTargetToBeVisible>(
        "TutorialElementWaitForTargetToBeVisible");
    RegisterComponent<TutorialCompleteStepOnElement>("TutorialCompleteStepOnElement");
    RegisterComponent<TutorialCompleteStepOnHiddenItemFound>(
        "TutorialCompleteStepOnHiddenItemFound");
    RegisterComponent<TutorialCompleteStepWaitForElement>("TutorialCompleteStepWaitForElement");
    RegisterComponent<TutorialCompleteStepWaitForElementToBeActive>(
        "TutorialCompleteStepWaitForElementToBeActive");
    RegisterComponent<TutorialCompleteStepOnAnyPress>("TutorialCompleteStepOnAnyPress");
    RegisterComponent<TutorialCompleteStepOnTimeout>("TutorialCompleteStepOnTimeout");
    RegisterData<ViewTutorials::TutorialsDatabase>(ViewTutorials::TutorialsDatabase::path);
    AddTutorialEvents(EventClasses::All());
}
