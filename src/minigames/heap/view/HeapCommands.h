// Developer commands that play with heaps.
#pragma once

// Adds the heap's commands to the console on construction. The class has no fields, and the
// commands use the objects passed in.
class Commands;
class LumoraMinigamesFlowsFactory;
struct MinigameInPlay;
struct MinigamesVisitServices;

namespace heap {
class TripleMatch;

class HeapCommands {
public:
    HeapCommands(Commands& commands, TripleMatch& minigame, MinigameInPlay& inPlay,
                 LumoraMinigamesFlowsFactory& flowsFactory,
                 const MinigamesVisitServices& visitServices);
};
}  // namespace heap
