/*
 * Makes the minigame known to the program. One function tells the container how to build its
 * objects, and the other registers its components and its type of level file by name.
 */
#include "HeapCommands.h"
#include "TripleMatch.h"
#include "TripleMatchScene.h"
#include "TripleMatchTutorial.h"
#include "TripleMatchViews.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterTripleMatch(Container& c) {
    constexpr auto name = "TripleMatchSystem";
    c.Add<heap::TripleMatchSystem, IMinigamesRegistry, MinigameServices>(name);
    // The minigame is a field of the system, so whoever asks for a TripleMatch, as HeapCommands
    // does, gets the same one that the system put in the registry.
    c.Provides(name, &heap::TripleMatchSystem::minigame).As<heap::TripleMatch>();
    // The types after HeapCommands follow the order of its constructor's parameters.
    c.AddClass<heap::HeapCommands, Commands, heap::TripleMatch, MinigameInPlay,
               LumoraMinigamesFlowsFactory, MinigamesVisitServices>("HeapCommands");
}

void RegisterTripleMatchClasses() {
    RegisterComponent<heap::GoalSlot>("GoalSlot");
    RegisterComponent<heap::GoalsPanel>("GoalsPanel");
    RegisterComponent<heap::IconGenerator>("IconGenerator");
    RegisterComponent<heap::LowOnSpaceWidget>("LowOnSpaceWidget");
    RegisterComponent<heap::PieceView>("PieceView");
    RegisterComponent<heap::TripleMatchGameView>("TripleMatchGameView");
    RegisterComponent<heap::TripleMatchLevelRetryView>("TripleMatchLevelRetryView");
    RegisterComponent<heap::TripleMatchScene>("TripleMatchScene");
    RegisterComponent<heap::TutorialMessage>("TutorialMessage");
    RegisterComponent<heap::TutorialTapPiece>("TutorialTapPiece");
    RegisterMinigameFiles<heap::TripleMatchLevel>(heap::TripleMatch::archive);
}
