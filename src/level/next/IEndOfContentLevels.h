// Chooses the level of the main database for each step of progress. After the last level, old ones
// are played again. The choice is saved, and usually stays the same until the player's progress
// changes.
#pragma once
#include "foundation/events/event.h"

#include <memory>
#include <optional>

enum class LevelDifficulty;
enum class LevelType;
struct ILevelAsset;
struct ILevelProxy;

struct EndOfContentLevelDTO {
    std::shared_ptr<const ILevelAsset> levelAsset;  // its file is read on first use
    int levelAssetDatabaseIndex = 0;
    std::shared_ptr<const ILevelProxy> levelProxy;
    LevelType levelType{};
    LevelDifficulty difficulty{};
};

struct IEndOfContentLevels {
    virtual ~IEndOfContentLevels() = default;
    Event<> OnSetNextLevelToPlayIndex;
    virtual std::optional<EndOfContentLevelDTO> GetNext() = 0;  // empty if there are no levels
    virtual void SetNextLevelToPlayIndex(int index) = 0;
};

struct IEndOfContentLevelsPersistenceReader {
    virtual ~IEndOfContentLevelsPersistenceReader() = default;
    virtual int GetMainLevelDatabaseReachedIndex() const = 0;
    virtual int GetNextLevelToPlayIndex() const = 0;  // -1: none is chosen
    virtual bool IsLoopingLevels() const = 0;
    virtual bool IsPlayerAtTheEndOfContent() const = 0;
    virtual bool ShouldSyncWithMainProgression() const = 0;
};

struct IEndOfContentLevelsPersistenceWriter {
    virtual ~IEndOfContentLevelsPersistenceWriter() = default;
    Event<> SyncedWithMainProgression;
    virtual void SetMainLevelDatabaseReachedIndex(int index) = 0;  // also forgets the chosen level
    virtual void SetNextLevelToPlayIndex(int index) = 0;
};
