#include "ConsequencesContainer.h"
#include "FailLevelConsequenceBehaviour.h"
#include "LevelBackground.h"
#include "PlayLevelButton.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "level/flow/ILevelFlowNeighbours.h"

void RegisterLevelView(Container& c) {
    c.AddClass<LevelBackground, IViewPresentation>("LevelBackground").As<ILevelBackground>();
    c.AddClass<PlayLevelButtonLifecycleHandler, IMainProgressionModel, ILevelFlowStarter,
               IMainFlowPlacementsInvoker>("PlayLevelButtonLifecycleHandler");
    c.AddClass<ComponentInjector<IInjectLevelFlowActiveTasksCounter, ILevelFlowActiveTasksCounter>,
               ILevelFlowActiveTasksCounter>("LevelFlowActiveTasksCounterLifeCycleHandler");
}

void RegisterLevelViewClasses() {
    RegisterComponent<ConsequencesContainer>("ConsequencesContainer");
    RegisterComponent<FailLevelConsequenceBehaviour>("FailLevelConsequenceBehaviour");
    RegisterComponent<GameBackgroundView>("GameBackgroundView");
    RegisterComponent<PlayLevelButton>("PlayLevelButton");
}
