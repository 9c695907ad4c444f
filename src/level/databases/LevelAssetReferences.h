// A level database as it ships: which levels stand in it, and what is known of them. The build
// writes it out of LevelAssetDatabaseWithSources.
#pragma once
#include "LevelMetaData.h"

#include <optional>
#include <string_view>

struct LevelAssetReference {
    std::string assetId;                         // "levels/main/buttons"
    std::optional<LevelMetaData> metaData = {};  // none of a level that couldn't be read

    void Members(MemberList& m) {
        m("assetId", assetId);
        m("metaData", metaData);
    }
};

struct LevelAssetReferenceWithIndex : LevelAssetReference {
    int index = 0;  // whose place it takes

    void Members(MemberList& m) {
        m("index", index);
        LevelAssetReference::Members(m);
    }
};

struct LevelAssetReferencesTrack {
    std::string trackId;
    std::vector<LevelAssetReferenceWithIndex> indexedLevels;

    void Members(MemberList& m) {
        m("trackId", trackId);
        m("indexedLevels", indexedLevels);
    }
};

struct LevelAssetReferencesWithTracks {
    std::vector<LevelAssetReference> levels;  // the main list
    std::vector<LevelAssetReferencesTrack> tracks;

    void Members(MemberList& m) {
        m("levels", levels);
        m("tracks", tracks);
    }

    // The track that has a level of its own at this place; null when the main list answers. Of
    // tracks and entries that are there twice, the first ones count.
    const LevelAssetReferencesTrack* FindTrack(int index, std::string_view trackId) const;
    const LevelAssetReference* Find(int index, std::string_view trackId) const;  // or null
};

struct LevelAssetReferencesDatabase {
    LevelAssetReferencesWithTracks levels;
    int revision = 0;  // another one whenever a level has changed
    LevelAssetDatabaseMetaData metaData;

    void Members(MemberList& m) {
        m("levels", levels);
        m("revision", revision);
        m("metaData", metaData);
    }
};
