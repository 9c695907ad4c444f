// The source of a level database, as developers edit it: content/LevelDatabases/ID lists the files
// of its levels.
#pragma once
#include "LevelAssetReferences.h"

#include <expected>
#include <functional>

class LevelData;

struct LevelAssetDatabaseTrack {
    struct Level {
        int index = 0;
        std::string asset;
        void Members(MemberList& m);
    };
    std::string id;
    std::vector<Level> levelsAtIndices;
    void Members(MemberList& m);
};

struct LevelAssetDatabaseWithSources {
    std::vector<std::string> mainLevels;  // "levels/main/buttons"
    std::vector<LevelAssetDatabaseTrack> tracks;
    void Members(MemberList& m);
};

// Collects what the game has to know before it reads the level. Pieces are in the order of goals,
// board and spawners.
LevelMetaData ExtractClientData(const LevelData& level);

using ReadLevelDocument =
    std::function<std::expected<std::string, std::string>(const std::string&)>;

// Reads all levels. If one can't be read, adds a sentence that names it to `problems`, and goes on.
LevelAssetReferencesDatabase MakeReferences(const LevelAssetDatabaseWithSources& sources,
                                            const ReadLevelDocument& read,
                                            std::vector<std::string>& problems);
