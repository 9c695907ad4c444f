// The current level, or the next one. Part of the session's data.
#pragma once
#include "level/session/LevelPlayingContext.h"

#include <memory>

enum class LevelDifficulty;
enum class LevelType;
struct ILevelAsset;
struct ILevelAssetProxy;
struct ILevelProxy;
struct TutorialDefinition;

struct ILumoraLevel {
    virtual ~ILumoraLevel() = default;
    virtual int LevelNumber() const = 0;  // as the player sees it
    virtual int LevelIndex() const = 0;   // in the database, from 0
    virtual LevelDifficulty Difficulty() const = 0;
    virtual LevelType GetLevelType() const = 0;
    virtual std::string FileName() const = 0;
    virtual std::shared_ptr<const ILevelAsset> LevelAsset() const = 0;
    virtual const ::TutorialDefinition* TutorialDefinition() const = 0;  // or null
    virtual bool ShouldPlayTutorial() const = 0;
    virtual bool HasUnboxing() const = 0;
};

// The database that a level comes from. Empty for levels that aren't in one.
struct LevelDatabaseInfo {
    std::string levelAssetDatabaseId, levelAssetDatabaseBundleName;
    int levelAssetDatabaseRevision = 0;
};

struct ILevelInfo {
    virtual ~ILevelInfo() = default;
    virtual const LevelPlayingContext& Context() const = 0;
    // A second play flow that the level counts for, such as a tournament's. The other parts
    // are "any".
    virtual const LevelPlayingContext& SecondaryContext() const = 0;
    virtual const ILumoraLevel& LumoraLevel() const = 0;
    virtual const LevelDatabaseInfo& DatabaseInfo() const = 0;
    virtual const ILevelProxy* LevelProxy() const = 0;      // may be null
    virtual ILevelAssetProxy* LevelAssetProxy() const = 0;  // may be null
};
