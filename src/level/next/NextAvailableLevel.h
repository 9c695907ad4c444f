// Finds the level that the play button starts. Keeps the result until something happens that may
// change it.
#pragma once
#include "ILevelInfoFetcher.h"
#include "LevelInfo.h"

struct IEndOfContentLevelsPersistenceWriter;
struct ILevelAssetDatabaseBundleLoader;
struct IMainFlowEvents;
struct IVideoMatchLevelsEvents;

// Serves the context and the full info from the same kept result, so the two agree with each
// other.
class NextAvailableLevel : public IAvailableLevelPlayingContext, public ILevelInfoFetcher {
public:
    NextAvailableLevel(
        IMainProgressionModel& mainProgression, IEndOfContentLevels& endOfContentLevels,
        ILumoraMainLevelDatabaseGetter& levelAssetDatabaseGetter,
        IEnoughStoryCurrencyReader& enoughStoryCurrencyReader,
        ILumoraEocTournamentState& eocTournamentState, IVideoMatchLevels& videoMatchLevels,
        IVideoMatchLevelsAssets& videoMatchLevelsAssets,
        IVideoMatchLevelsEvents& videoMatchLevelsEvents,
        IEndOfContentLevelsPersistenceWriter& persistenceWriter, IMainFlowEvents& mainFlowEvents,
        ILevelAssetDatabaseBundleLoader& bundleLoader, ILevelInfoFetcherRegistry& fetcherRegistry);

    // Returns "any.any.any" if there is no level.
    LevelPlayingContext GetContextForNextAvailableLevel() override;
    // Raises ContextChanged on every call, even if the context turns out to be the same as before.
    void UpdateContext() override;

    // Doesn't look at the database, so the info may still be null after this.
    bool CanFetchLevelInfo() const override { return true; }
    std::shared_ptr<ILevelInfo> GetInfoForCurrentAvailableLevel() override;

private:
    const LevelInfoGetter levelInfoGetter_;
    // Null before the first request and while there is no level. Callers share ownership, so an
    // info they hold outlives an update.
    std::shared_ptr<ILevelInfo> levelInfo_;
    // Declared last, so it's built after the members that the handlers use, and destroyed before
    // them.
    const std::vector<Connection> changes_;
};
