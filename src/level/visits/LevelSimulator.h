// Plays level sessions without a screen, with the outcomes from a script, and prints each step.
// Only the player is simulated; lives, progress and all listeners are real.
#pragma once
#include "ScriptedSteps.h"
#include "foundation/events/event.h"

class Commands;
enum class LevelFlowDecision;
struct IFlowStack;
struct IViewStack;
struct ILevelFlowStarter;
struct ILevelSessionEvents;
struct IMainProgressionModel;

class LevelSimulator {
public:
    LevelSimulator(Commands& commands, IFlowStack& flowStack, IViewStack& viewStack,
                   ILevelFlowStarter& starter, ILevelSessionEvents& events,
                   IMainProgressionModel& progression, IInventoryService& inventory,
                   const ScriptedStepLists& lists, const ScriptedAttemptServices& services);

private:
    Routine Visit(std::string outcomes);
    std::vector<Connection> LogSessionEvents();

    Commands& commands_;
    IFlowStack& flowStack_;
    IViewStack& viewStack_;
    ILevelFlowStarter& starter_;
    ILevelSessionEvents& events_;
    IMainProgressionModel& progression_;
    IInventoryService& inventory_;
    ScriptedSteps steps_;
};
