#pragma once
#include <memory>

class Commands;
struct IFlow;
struct ILumoraMinigamesFlowsFactory;
struct IMinigamesRegistry;
struct IMinigamePreloader;
struct IMinigamesModel;
struct ITransitionController;
struct MinigameInPlay;
struct MinigamesVisitServices;
class Routine;

class MinigamePlayCommand {
public:
    MinigamePlayCommand(Commands& commands, IMinigamesRegistry& registry, IMinigamesModel& model,
                        IMinigamePreloader& preloader, ILumoraMinigamesFlowsFactory& flowsFactory,
                        const MinigamesVisitServices& visitServices, MinigameInPlay& inPlay);
};

// Leads from the main screen into a level, and ends when the player has that before him. If there
// won't be one, the command has failed.
Routine PlayMinigameLevel(Commands* commands, const MinigamesVisitServices* visitServices,
                          const MinigameInPlay* inPlay, std::shared_ptr<IFlow> level);
