/*
 * Adds console commands that show the next level, jump to a level and print the level map. Numbers
 * typed by the user pass one shared check before they reach a method. A jump writes to three
 * places: the reached index, the progress and the next index to play. The handlers hold a pointer
 * to this object, so it must exist as long as the commands can be run.
 */
#include "NextLevelCommands.h"

#include "IEndOfContentLevels.h"
#include "ILevelInfoFetcher.h"
#include "IMainProgressionModel.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "level/databases/LevelLoop.h"
#include "minigames/frame/IMinigame.h"
#include "minigames/frame/IMinigameMainProgressionModel.h"
#include "minigames/frame/IMinigamesModel.h"

// Equal to the limit of the progress model, so the progress for the highest level, 999,999, isn't
// clamped.
static constexpr int highestLevelNumber = 1'000'000;

NextLevelCommands::NextLevelCommands(Commands& commands, ILevelInfoFetcher& levelInfoFetcher,
                                     IMainProgressionModelWriter& mainProgression,
                                     IEndOfContentLevelsPersistenceWriter& persistenceWriter,
                                     IEndOfContentLevels& endOfContentLevels,
                                     const LevelWithoutTutorialMap& levelWithoutTutorialMap,
                                     const IMinigameMainProgressionModel& slots,
                                     const IMinigamesModel& minigames)
    : commands_(commands),
      levelInfoFetcher_(levelInfoFetcher),
      mainProgression_(mainProgression),
      persistenceWriter_(persistenceWriter),
      endOfContentLevels_(endOfContentLevels),
      levelWithoutTutorialMap_(levelWithoutTutorialMap),
      slots_(slots),
      minigames_(minigames) {
    commands.Add("Levels.Next", "Prints what the play button would start",
                 [this] { PrintNextLevel(); });
    // Wraps a method so that it runs only with a number in range; 0 and 1,000,001 print the error
    // instead. The inner function copies the method pointer, because it's called long after this
    // constructor has ended.
    const auto withValidNumber = [this](void (NextLevelCommands::*call)(int) const) {
        return [this, call](int number) {
            if (number >= 1 && number <= highestLevelNumber) return (this->*call)(number);
            commands_.Fail(
                Format("The level must be from 1 to {1}, not {0}", number, highestLevelNumber));
        };
    };
    commands.Add("Level", "Goto level number", {{"levelNumber"}},
                 withValidNumber(&NextLevelCommands::GoToLevel));
    commands.Add("EndOfContentLevels.DisplayMapOfLevelsWithoutTutorial", "GetLevelIndexFor",
                 {{"targetIndex"}}, withValidNumber(&NextLevelCommands::PrintMap));
}

void NextLevelCommands::GoToLevel(int levelNumber) const {
    // To make level 12 the next one, 11 levels must count as won.
    const int progress = levelNumber - 1;
    const int indexInDatabase = levelWithoutTutorialMap_.GetLevelIndex(progress);
    persistenceWriter_.SetMainLevelDatabaseReachedIndex(progress);
    mainProgression_.SetProgress(progress);
    // Comes last, so that this index stands even if a listener to the progress events has set
    // another one.
    endOfContentLevels_.SetNextLevelToPlayIndex(indexInDatabase);
    PrintLine(Format("Level {0} is next", levelNumber));
}

void NextLevelCommands::PrintNextLevel() const {
    // A minigame in the slot for this progress is printed in addition to the level, not instead of
    // it. Its progress counts from 0, so 1 is added.
    if (const IMinigame* const first =
            slots_.TryGetInjectedMinigame(mainProgression_.GetProgress()))
        PrintLine(Format("minigame {0} {1}", first->Id(), minigames_.GetProgress(first) + 1));
    const auto info = levelInfoFetcher_.GetInfoForCurrentAvailableLevel();
    if (!info) return commands_.Fail("There is no level to play");
    const ILumoraLevel& level = info->LumoraLevel();
    const ILevelAssetProxy* const proxy = info->LevelAssetProxy();
    // Without a proxy, or with an empty track id, the level is printed as part of the main track.
    const bool isOfTrack = proxy && !proxy->TrackId().empty();
    PrintLine(Format("number {0}", level.LevelNumber()));
    PrintLine(Format("index {0}", level.LevelIndex()));
    PrintLine("file " + level.FileName());
    PrintLine("track " + (isOfTrack ? proxy->TrackId() : "main"));
    PrintLine("context " + info->Context().GetFullContextKey());
}

void NextLevelCommands::PrintMap(int targetIndex) const {
    // The map needs at least targetIndex entries, because the loop reads up to targetIndex - 1.
    // For 3 it prints the lines for levels 2 and 3, and for 1 it prints nothing. Both columns
    // count from 1.
    const std::vector<int> map = levelWithoutTutorialMap_.Get(targetIndex);
    for (int i = 1; i < targetIndex; ++i)
        PrintLine(Format("{0} | {1}", i + 1, map[std::size_t(i)] + 1));
}
