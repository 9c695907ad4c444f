// A level that isn't in any database.
#pragma once
#include "level/next/ILevelInfo.h"

struct GivenLevel : ILevelInfo, ILumoraLevel {
    GivenLevel(std::string_view context, int number, const ILevelProxy* proxy = nullptr)
        : context(context), number(number), proxy(proxy) {}

    const LevelPlayingContext& Context() const override { return context; }
    const LevelPlayingContext& SecondaryContext() const override { return context; }
    const ILumoraLevel& LumoraLevel() const override { return *this; }
    const LevelDatabaseInfo& DatabaseInfo() const override { return database; }
    const ILevelProxy* LevelProxy() const override { return proxy; }
    ILevelAssetProxy* LevelAssetProxy() const override { return nullptr; }

    int LevelNumber() const override { return number; }
    int LevelIndex() const override { return number - 1; }
    LevelDifficulty Difficulty() const override { return {}; }
    LevelType GetLevelType() const override { return {}; }
    std::string FileName() const override { return {}; }
    std::shared_ptr<const ILevelAsset> LevelAsset() const override { return {}; }
    const ::TutorialDefinition* TutorialDefinition() const override { return nullptr; }
    bool ShouldPlayTutorial() const override { return false; }
    bool HasUnboxing() const override { return false; }

    LevelPlayingContext context;
    LevelDatabaseInfo database;
    int number;
    const ILevelProxy* proxy;
};
