// Developer commands that play with pins.
#pragma once

// Declares developer commands whose entire interface is one constructor; everything they work with
// is handed to it by reference.
class Commands;
class LumoraMinigamesFlowsFactory;
struct MinigameInPlay;
struct MinigamesVisitServices;

namespace pins {
class PullThePins;

class PinsCommands {
public:
    PinsCommands(Commands& commands, PullThePins& minigame, MinigameInPlay& inPlay,
                 LumoraMinigamesFlowsFactory& flowsFactory,
                 const MinigamesVisitServices& visitServices);
};
}  // namespace pins
