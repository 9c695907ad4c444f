// Level databases as they stand in the sources: content/LevelDatabases/ID names the files of its
// levels.
#pragma once
#include "ILevelAssetDatabase.h"

#include <map>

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
    std::vector<std::string> mainLevels;  // "levels/main/01"
    std::vector<LevelAssetDatabaseTrack> tracks;
    void Members(MemberList& m);

    // The first track with this id, then the main list. Null for a place outside of it.
    const std::string* GetAsset(int index, std::string_view trackId) const;
};

class EditorLevelDatabaseGetter : public ILevelAssetDatabaseGetter {
public:
    ILevelAssetDatabase& Get(const std::string& databaseId) override;

private:
    std::map<std::string, std::unique_ptr<ILevelAssetDatabase>> databases_;
};
