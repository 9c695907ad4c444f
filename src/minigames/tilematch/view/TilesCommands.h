// Developer commands that play Patchwork.
#pragma once

class Commands;
class LumoraMinigamesFlowsFactory;
struct MinigameInPlay;
struct MinigamesVisitServices;

namespace tiles {
class TileMatchMiniGame;

class TilesCommands {
public:
    TilesCommands(Commands& commands, TileMatchMiniGame& minigame, MinigameInPlay& inPlay,
                  LumoraMinigamesFlowsFactory& flowsFactory,
                  const MinigamesVisitServices& visitServices);
};
}  // namespace tiles
