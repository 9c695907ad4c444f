#include "NextLevelCommands.h"

#include "ILevelInfoFetcher.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "level/databases/LevelLoop.h"

static void PrintNextLevel(const ILevelInfo& info) {
    const ILumoraLevel& level = info.LumoraLevel();
    const ILevelAssetProxy* const proxy = info.LevelAssetProxy();
    const bool isOfTrack = proxy && !proxy->TrackId().empty();
    PrintLine(Format("number {0}", level.LevelNumber()));
    PrintLine(Format("index {0}", level.LevelIndex()));
    PrintLine("file " + level.FileName());
    PrintLine("track " + (isOfTrack ? proxy->TrackId() : "main"));
    PrintLine("context " + info.Context().GetFullContextKey());
}

NextLevelCommands::NextLevelCommands(Commands& commands, ILevelInfoFetcher& levelInfoFetcher,
                                     const LevelWithoutTutorialMap& levelWithoutTutorialMap) {
    commands.Add("Levels.Next", "What the play button would start", [&commands, &levelInfoFetcher] {
        if (const auto info = levelInfoFetcher.GetInfoForCurrentAvailableLevel())
            PrintNextLevel(*info);
        else
            commands.Fail("There is no level to play");
    });
    commands.Add("EndOfContentLevels.DisplayMapOfLevelsWithoutTutorial", "GetLevelIndexFor",
                 {{"targetIndex"}}, [&commands, &levelWithoutTutorialMap](int targetIndex) {
                     constexpr int most = 1'000'000;
                     if (targetIndex < 1 || targetIndex > most)
                         return commands.Fail(
                             Format("A number from 1 to {0} expected, not {1}", most, targetIndex));
                     const std::vector<int> map = levelWithoutTutorialMap.Get(targetIndex);
                     for (int i = 1; i < targetIndex; ++i)
                         PrintLine(Format("{0} | {1}", i + 1, map[std::size_t(i)] + 1));
                 });
}
