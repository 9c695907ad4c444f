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
    static inline bool Enabled = false;  // views check this when they're created
};

class MinigamesConsoleCommands {
public:
    MinigamesConsoleCommands(Commands& commands, IMinigamesRegistry& registry,
                             IMinigamesModel& model, IMinigamePreloader& preloader,
                             MinigameInPlay& inPlay);

    // Returns null and makes the command fail if there is no such minigame.
    static IMinigame* FindMinigame(Commands& commands, const IMinigamesRegistry& registry,
                                   const std::string& id);
};
