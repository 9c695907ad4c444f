// Developer commands about the level that comes next.
#pragma once

class Commands;
class LevelWithoutTutorialMap;
struct ILevelInfoFetcher;

struct NextLevelCommands {
    NextLevelCommands(Commands& commands, ILevelInfoFetcher& levelInfoFetcher,
                      const LevelWithoutTutorialMap& levelWithoutTutorialMap);
};
