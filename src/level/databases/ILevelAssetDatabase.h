// The levels of the game, in their order. A level is read when its proxy is asked for it.
#pragma once
#include "board/level/LevelAsset.h"

struct LevelAssetDatabaseMetaData;
struct LevelMetaData;

struct ILevelAssetProxy {
    virtual ~ILevelAssetProxy() = default;
    virtual int Index() const = 0;
    virtual const std::string& TrackId() const = 0;
    virtual int Revision() const = 0;                            // follows its database
    virtual std::shared_ptr<const ILevelAsset> LoadAsset() = 0;  // null when there is no such level
    virtual void UnloadAsset() = 0;
    virtual const LevelMetaData* MetaData() const { return nullptr; }  // or null
};

struct ILevelAssetDatabase {
    virtual ~ILevelAssetDatabase() = default;
    virtual const std::string& Id() const = 0;
    virtual int NumAvailable() const = 0;
    virtual int GetRevision() const = 0;
    virtual std::string GetAssetBundleName() const = 0;  // empty without one
    virtual bool IsLoaded() const = 0;
    // Tracks replace single levels for some players; the main list answers for the rest.
    virtual std::unique_ptr<ILevelAssetProxy> Get(int index, std::string trackId) const = 0;
    virtual const LevelAssetDatabaseMetaData* MetaData() const { return nullptr; }  // or null
};

struct ILevelAssetDatabaseGetter {
    virtual ~ILevelAssetDatabaseGetter() = default;
    virtual ILevelAssetDatabase& Get(const std::string& databaseId) = 0;  // throws for others
};
