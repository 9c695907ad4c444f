/*
 * Puts the frame rate code into the container: the configuration section, the system that owns the
 * model and the registry, and the two classes that take these from it. The component for templates
 * has a registration function of its own.
 */
#include "FrameRateContexts.h"
#include "FrameRateManagementSystem.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"

void RegisterFrameRates(Container& c) {
    constexpr auto name = "FrameRateManagementSystemComposer";
    AddSection<FrameRateManagementConfiguration>(c, "FrameRateManagement");
    c.Add<FrameRateManagementSystem, IConfigGetter<FrameRateManagementConfiguration>, IDeviceTier,
          IApplicationLifeCycleEvents>(name);
    // Both types lead to the one registry inside the system: the console commands ask for the
    // class, the client system for the interface.
    c.Provides(name, &FrameRateManagementSystem::registry)
        .As<DynamicFPSContextProviderRegistry, IDynamicFPSContextProviderRegistry>();
    c.Provides(name, &FrameRateManagementSystem::model);
    c.AddClass<DynamicFrameRateConsoleCommands, Commands, FrameRateManagementModel,
               DynamicFPSContextProviderRegistry, IDeviceTier>("DynamicFrameRateConsoleCommands");
    c.AddClass<FrameRateManagementClientSystem, IDynamicFPSContextProviderRegistry,
               ILevelSessionEvents, IMinigameFlowEvents, ISpendItemAnimationFlowEvents,
               IRewardFlowEvents, IPlayCutsceneEvents, IChooseCustomizationCameraAnimatorFactory,
               IViewAnimationQuerying, RebootEvents>("FrameRateManagementClientSystemComposer");
}

void RegisterFrameRateClasses() {
    RegisterComponent<HighPerformanceUIElement>("HighPerformanceUIElement");
}
