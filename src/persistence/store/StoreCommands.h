// Countdowns and saves for whoever tries out the game.
#pragma once

class Commands;
class TimeTracker;

struct StoreCommands {
    StoreCommands(Commands& commands, TimeTracker& timers);
};
