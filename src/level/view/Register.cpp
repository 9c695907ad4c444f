#include "ConsequencesContainer.h"
#include "FailLevelConsequenceBehaviour.h"
#include "LevelBackground.h"
#include "LevelFlowActiveTasksCounterLifeCycleHandler.h"
#include "PlayLevelButton.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterLevelView(Container& c) {
    c.AddClass<LevelBackground, IViewPresentation>("LevelBackground").As<ILevelBackground>();
    c.AddClass<PlayLevelButtonLifecycleHandler, IMainProgressionModel, ILevelFlowStarter,
               IMainFlowPlacementsInvoker>("PlayLevelButtonLifecycleHandler");
    c.AddClass<LevelFlowActiveTasksCounterLifeCycleHandler, ILevelFlowActiveTasksCounter>(
        "LevelFlowActiveTasksCounterLifeCycleHandler");
}

void RegisterLevelViewClasses() {
    RegisterComponent<ConsequencesContainer>("ConsequencesContainer");
    RegisterComponent<FailLevelConsequenceBehaviour>("FailLevelConsequenceBehaviour");
    RegisterComponent<GameBackgroundView>("GameBackgroundView");
    RegisterComponent<PlayLevelButton>("PlayLevelButton");
}
