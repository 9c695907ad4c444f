// Developer commands for minigames between the levels.
#pragma once

class Commands;
struct IMinigameMainProgressionModel;
struct IMinigamesRegistry;

struct MinigamesMainProgressionConsoleCommands {
    MinigamesMainProgressionConsoleCommands(Commands& commands,
                                            IMinigameMainProgressionModel& model,
                                            const IMinigamesRegistry& registry);
};
