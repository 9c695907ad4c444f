// For some players, other levels replace a few of the usual ones. They're in a track of the level
// database, and the configuration says which track a player gets.
#pragma once
#include "ILevelAssetDatabase.h"
#include "foundation/records/members.h"

#include <optional>

template <class T> struct IConfigGetter;

// The "LevelTracks" section of the configuration.
struct LevelTracksConfig {
    bool useMainTrack = true;
    std::string useTrackId;

    void Members(MemberList& m) {
        m("UseMainTrack", useMainTrack,
          "The main track is equal to the playing normal level funnel.");
        m("UseTrackId", useTrackId,
          "Play levels on a specific track if they exists. Disable UseMainTrack for it to work.");
    }
};

struct ILevelTracks {
    virtual ~ILevelTracks() = default;
    virtual std::string GetActiveTrackId() const = 0;  // empty: the main list
};

class LevelTracks : public ILevelTracks {
public:
    explicit LevelTracks(IConfigGetter<LevelTracksConfig>& configGetter)
        : configGetter_(configGetter) {}
    std::string GetActiveTrackId() const override;

private:
    IConfigGetter<LevelTracksConfig>& configGetter_;
};

// Uses the active track unless the caller names one. The configuration is read at each call.
class TracksLevelAssetDatabase : public ILevelAssetDatabase {
public:
    TracksLevelAssetDatabase(const ILevelAssetDatabase& levelAssetDatabase,
                             const ILevelTracks& tracks)
        : database_(levelAssetDatabase), tracks_(tracks) {}

    const std::string& Id() const override { return database_.Id(); }
    int NumAvailable() const override { return database_.NumAvailable(); }
    int GetRevision() const override { return database_.GetRevision(); }
    std::string GetAssetBundleName() const override { return database_.GetAssetBundleName(); }
    bool IsLoaded() const override { return database_.IsLoaded(); }
    std::unique_ptr<ILevelAssetProxy> Get(int index, std::string trackId) const override {
        return database_.Get(index, trackId.empty() ? tracks_.GetActiveTrackId() : trackId);
    }
    const LevelAssetDatabaseMetaData* MetaData() const override { return database_.MetaData(); }

private:
    const ILevelAssetDatabase& database_;
    const ILevelTracks& tracks_;
};

// The levels of the main progression, with the current player's track.
struct ILumoraMainLevelDatabaseGetter {
    virtual ~ILumoraMainLevelDatabaseGetter() = default;
    virtual const ILevelAssetDatabase& Get() = 0;
};

class LumoraMainLevelDatabaseGetter : public ILumoraMainLevelDatabaseGetter {
public:
    LumoraMainLevelDatabaseGetter(ILevelAssetDatabaseGetter& databaseGetter,
                                  const ILevelTracks& tracks)
        : databaseGetter_(databaseGetter), tracks_(tracks) {}

    const ILevelAssetDatabase& Get() override {
        if (!database_) database_.emplace(databaseGetter_.Get("main"), tracks_);
        return *database_;
    }

private:
    ILevelAssetDatabaseGetter& databaseGetter_;
    const ILevelTracks& tracks_;
    std::optional<TracksLevelAssetDatabase> database_;
};
