// Console commands about the next level.
#pragma once

class Commands;
class LevelWithoutTutorialMap;
struct IEndOfContentLevels;
struct IEndOfContentLevelsPersistenceWriter;
struct ILevelInfoFetcher;
struct IMainProgressionModelWriter;
struct IMinigameMainProgressionModel;
struct IMinigamesModel;

// Creating the object is all that's needed: the constructor adds the commands, and their handlers
// call the private methods.
class NextLevelCommands {
public:
    NextLevelCommands(Commands& commands, ILevelInfoFetcher& levelInfoFetcher,
                      IMainProgressionModelWriter& mainProgression,
                      IEndOfContentLevelsPersistenceWriter& persistenceWriter,
                      IEndOfContentLevels& endOfContentLevels,
                      const LevelWithoutTutorialMap& levelWithoutTutorialMap,
                      const IMinigameMainProgressionModel& slots, const IMinigamesModel& minigames);

private:
    // Shares the signature of PrintMap, including const, because the constructor passes both
    // through the same method pointer type. Const holds only for this object; the models behind
    // the references do change.
    void GoToLevel(int levelNumber) const;
    void PrintNextLevel() const;
    void PrintMap(int targetIndex) const;

    // Kept after construction to report failures, such as a number out of range or no level to
    // play.
    Commands& commands_;
    ILevelInfoFetcher& levelInfoFetcher_;
    IMainProgressionModelWriter& mainProgression_;
    IEndOfContentLevelsPersistenceWriter& persistenceWriter_;
    IEndOfContentLevels& endOfContentLevels_;
    const LevelWithoutTutorialMap& levelWithoutTutorialMap_;
    const IMinigameMainProgressionModel& slots_;
    const IMinigamesModel& minigames_;
};
