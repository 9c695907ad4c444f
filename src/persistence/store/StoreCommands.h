// Commands for countdowns and saves.
#pragma once

class Commands;
class TimeTracker;

struct StoreCommands {
    StoreCommands(Commands& commands, TimeTracker& timers);
};
