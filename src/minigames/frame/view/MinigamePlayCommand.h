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

// Goes from the main screen to a level, and ends once the player can play it. The command fails if
// that isn't possible.
Routine PlayMinigameLevel(Commands* commands, const MinigamesVisitServices* visitServices,
                          const MinigameInPlay* inPlay, std::shared_ptr<IFlow> level);
