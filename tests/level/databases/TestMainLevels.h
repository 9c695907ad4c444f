// A main level database that a test can change.
#pragma once
#include "level/databases/LevelAssetDatabase.h"
#include "level/databases/LevelTracks.h"

struct TestMainLevels : ILumoraMainLevelDatabaseGetter {
    // One letter for each level. Levels with a T have a tutorial.
    explicit TestMainLevels(std::string_view levels) { Set(levels); }

    void Set(std::string_view levels) {
        references = {};
        for (const char level : levels) {
            const std::string name = "level" + std::to_string(references.levels.levels.size());
            references.levels.levels.push_back({name, LevelMetaData()});
            references.metaData.levelsWithTutorialIndices.push_back(level == 'T');
        }
    }
    const ILevelAssetDatabase& Get() override { return database; }

    LevelAssetReferencesDatabase references;
    const LevelAssetDatabase database{"main", references};
};
