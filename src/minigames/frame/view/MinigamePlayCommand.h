#pragma once

class Commands;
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

// Until the player has a level before him, or there won't be one: then the command has failed.
Routine WaitForMinigameLevel(Commands* commands, const MinigamesVisitServices* visitServices,
                             const MinigameInPlay* inPlay);
