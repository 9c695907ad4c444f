/*
 * Looks up the next level when it's first asked for and keeps the answer. Events that may change
 * the answer lead to UpdateContext, which drops it, looks it up again and raises ContextChanged
 * with the new context. Both the event handlers and the fetcher registry refer to this object, so
 * it has to stay where it was built.
 */
#include "NextAvailableLevel.h"

#include "IEndOfContentLevels.h"
#include "IMainProgressionModel.h"
#include "foundation/log/log.h"
#include "level/databases/LevelAssetDatabasesSync.h"
#include "mainflow/IMainFlowEvents.h"
#include "minigames/nightmares/IVideoMatchLevels.h"
#include "social/tournaments/endofcontent/ILumoraEocTournamentState.h"

static constexpr LogCategory nextLevel{"NextLevel"};

// Connects the function to all events, and ignores their arguments.
template <class Function, class... Events>
static std::vector<Connection> ConnectAll(Function call, Events&... events) {
    // The fold below adds one connection per event, in the order of the arguments. Each handler
    // owns a copy of the function, so it doesn't refer to the parameter after the return.
    std::vector<Connection> connections;
    (connections.push_back(events.Connect([call](const auto&...) { call(); })), ...);
    return connections;
}

NextAvailableLevel::NextAvailableLevel(
    IMainProgressionModel& mainProgression, IEndOfContentLevels& endOfContentLevels,
    ILumoraMainLevelDatabaseGetter& levelAssetDatabaseGetter,
    IEnoughStoryCurrencyReader& enoughStoryCurrencyReader,
    ILumoraEocTournamentState& eocTournamentState, IVideoMatchLevels& videoMatchLevels,
    IVideoMatchLevelsAssets& videoMatchLevelsAssets,
    IVideoMatchLevelsEvents& videoMatchLevelsEvents,
    IEndOfContentLevelsPersistenceWriter& persistenceWriter, IMainFlowEvents& mainFlowEvents,
    ILevelAssetDatabaseBundleLoader& bundleLoader, ILevelInfoFetcherRegistry& fetcherRegistry)
    : levelInfoGetter_({mainProgression, endOfContentLevels, levelAssetDatabaseGetter,
                        enoughStoryCurrencyReader, eocTournamentState, videoMatchLevels,
                        videoMatchLevelsAssets}),
      changes_(ConnectAll(
          [this] { UpdateContext(); }, mainProgression.ProgressChanged,
          eocTournamentState.TournamentStateChanged,
          videoMatchLevelsEvents.VideoMatchLevelWasFinished,
          persistenceWriter.SyncedWithMainProgression, mainFlowEvents.MainFlowStarted,
          mainFlowEvents.MainFlowResumed,  // a dream may have become available
          endOfContentLevels.OnSetNextLevelToPlayIndex, bundleLoader.ReceivedNewBundle)) {
    fetcherRegistry.Register(*this);
}

void NextAvailableLevel::UpdateContext() {
    // Has to come first: otherwise the next line would find the old info and send the old context
    // to the listeners.
    levelInfo_.reset();
    ContextChanged.Raise(GetContextForNextAvailableLevel());
}

LevelPlayingContext NextAvailableLevel::GetContextForNextAvailableLevel() {
    const auto info = GetInfoForCurrentAvailableLevel();
    return info ? info->Context() : LevelPlayingContext();
}

std::shared_ptr<ILevelInfo> NextAvailableLevel::GetInfoForCurrentAvailableLevel() {
    // A null result isn't kept, so the next call searches again and can succeed once the database
    // has levels.
    if (!levelInfo_) levelInfo_ = levelInfoGetter_.GetNext();
    if (!levelInfo_) Log::Error(nextLevel, "There is no level to play: the database is empty");
    return levelInfo_;
}
