// A list of levels in the order in which they're played. A level's file is only read when its data
// is first used.
#pragma once
#include "board/level/LevelAsset.h"

struct LevelAssetDatabaseMetaData;
struct LevelMetaData;

struct ILevelAssetProxy {
    virtual ~ILevelAssetProxy() = default;
    virtual int Index() const = 0;
    virtual const std::string& TrackId() const = 0;
    virtual int Revision() const = 0;                            // the revision of its database
    virtual std::shared_ptr<const ILevelAsset> LoadAsset() = 0;  // null if there is no such level
    virtual void UnloadAsset() = 0;
    virtual const LevelMetaData* MetaData() const { return nullptr; }  // may be null
};

struct ILevelAssetDatabase {
    virtual ~ILevelAssetDatabase() = default;
    virtual const std::string& Id() const = 0;
    virtual int NumAvailable() const = 0;
    virtual int GetRevision() const = 0;
    virtual std::string GetAssetBundleName() const = 0;  // empty unless it was downloaded
    virtual bool IsLoaded() const = 0;
    // A track replaces some levels for some players. All others come from the main list.
    virtual std::unique_ptr<ILevelAssetProxy> Get(int index, std::string trackId) const = 0;
    virtual const LevelAssetDatabaseMetaData* MetaData() const { return nullptr; }  // may be null
};

struct ILevelAssetDatabaseGetter {
    virtual ~ILevelAssetDatabaseGetter() = default;
    virtual ILevelAssetDatabase& Get(const std::string& databaseId) = 0;  // throws if there is none
};
