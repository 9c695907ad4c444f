// Level databases as people write them: content/LevelDatabases/ID names the files of its levels.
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

// Pieces in the order of goals, board and spawners.
LevelMetaData ExtractClientData(const LevelData& level);

// Reads all levels. What is wrong with one of them is told as a sentence with its name, and the
// others go on.
using ReadLevelDocument =
    std::function<std::expected<std::string, std::string>(const std::string&)>;
LevelAssetReferencesDatabase MakeReferences(const LevelAssetDatabaseWithSources& sources,
                                            const ReadLevelDocument& read,
                                            std::vector<std::string>& problems);
