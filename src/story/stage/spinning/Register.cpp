#include "SpinningActions.h"
#include "SpinningSystem.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "persistence/device/IActivityEvents.h"
#include "story/actions/ActionRegistration.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/locations/ILocationSwitcherEvents.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "ui/views/stack/IViewStack.h"

void RegisterSpinning(Container& c) {
    constexpr auto name = "SpinningSystemBuilder";
    c.Add<SpinningSystem, ISceneObjectAnimationPlayerFactory, IViewStack, IPlayCutsceneEvents,
          IBackgroundCutsceneControllerEvents, ILocationSwitcherEvents,
          IChooseCustomizationFlowEvents, ICharacterPlacementController, IActivityEvents>(name);
    c.Provides(name, &SpinningSystem::registry);
    c.Provides(name, &SpinningSystem::characterSpinnerController).As<ICharacterSpinnerController>();
    c.AddClass<SpinningFPSContextProvider, SpinnerPivotControllerRegistry,
               IDynamicFPSContextProviderRegistry>("SpinningFPSContextProvider");
    c.AddClass<SpinningCommands, Commands, SpinnerPivotControllerRegistry>("SpinningCommands");
}

void RegisterSpinningClasses() {
    RegisterComponent<SpinnerPivot>("SpinnerPivot");
    RegisterComponent<SpinnerDragArea>("SpinnerDragArea");
    RegisterComponent<SpinnerButton>("SpinnerButton");
    RegisterComponent<SpinnerControls>("SpinnerControls");
    RegisterComponent<SpinnerEventAnimator>("SpinnerEventAnimator");
    AddSceneAction<EnableCharacterSpinningLogic, ICharacterPlacementController,
                   ICharacterSpinnerController>("EnableCharacterSpinning");
    AddSceneAction<SetSpinnerPivotRotationLogic, SpinnerPivotControllerRegistry>(
        "SetSpinnerPivotRotation");
}
