// Developer commands for all minigames.
#pragma once
#include <string>

class Commands;
struct IMinigame;
struct IMinigamePreloader;
struct IMinigamesModel;
struct IMinigamesRegistry;
struct MinigameInPlay;

struct MinigamesCheats {
    static inline bool Enabled = false;  // views look at it when they are made
};

class MinigamesConsoleCommands {
public:
    MinigamesConsoleCommands(Commands& commands, IMinigamesRegistry& registry,
                             IMinigamesModel& model, IMinigamePreloader& preloader,
                             MinigameInPlay& inPlay);

    // Or none, and the command has failed.
    static IMinigame* FindMinigame(Commands& commands, const IMinigamesRegistry& registry,
                                   const std::string& id);
};
