/*
 * Tells the container how to build the minigame and its commands, and registers the component
 * classes and level files by name. The two functions are separate: one fills a container, the
 * other needs none.
 */
#include "PinsCommands.h"
#include "PullThePins.h"
#include "PullThePinsEnvironment.h"
#include "PullThePinsViews.h"
#include "StructureVisuals.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterPullThePins(Container& c) {
    constexpr auto name = "PullThePinsSystem";
    c.Add<pins::PullThePinsSystem, IMinigamesRegistry, MinigameServices>(name);
    // The minigame is a member of the system, so it's provided from there under the same name
    // instead of being created a second time. PinsCommands below asks for it.
    c.Provides(name, &pins::PullThePinsSystem::minigame).As<pins::PullThePins>();
    c.AddClass<pins::PinsCommands, Commands, pins::PullThePins, MinigameInPlay,
               LumoraMinigamesFlowsFactory, MinigamesVisitServices>("PinsCommands");
}

void RegisterPullThePinsClasses() {
    RegisterComponent<pins::CoalVisual>("CoalVisual");
    RegisterComponent<pins::PinVisual>("PinVisual");
    RegisterComponent<pins::PullPinTutorial>("PullPinTutorial");
    RegisterComponent<pins::PullThePinsEnvironmentController>("PullThePinsEnvironmentController");
    RegisterComponent<pins::PullThePinsGameView>("PullThePinsGameView");
    RegisterComponent<pins::StoveVisual>("StoveVisual");
    RegisterComponent<pins::StructureVisuals>("StructureVisuals");
    // Uses the same archive name that PullThePins passes to its base class, so the two can't drift
    // apart.
    RegisterMinigameFiles<pins::PullThePinsLevel>(pins::PullThePins::archive);
}
