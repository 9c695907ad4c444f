// A level database as it is in an archive: the list of its levels and their metadata. The build
// creates it from a LevelAssetDatabaseWithSources.
#pragma once
#include "LevelMetaData.h"

#include <optional>
#include <string_view>

struct LevelAssetReference {
    std::string assetId;                         // "levels/main/buttons"
    std::optional<LevelMetaData> metaData = {};  // empty if the level couldn't be read

    void Members(MemberList& m) {
        m("assetId", assetId);
        m("metaData", metaData);
    }
};

struct LevelAssetReferenceWithIndex : LevelAssetReference {
    int index = 0;  // of the main level that it replaces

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

    // Returns the track if it has its own level at this index, and null if the main list applies.
    // If a track or an entry exists twice, the first one wins.
    const LevelAssetReferencesTrack* FindTrack(int index, std::string_view trackId) const;
    const LevelAssetReference* Find(int index, std::string_view trackId) const;  // or null
};

struct LevelAssetReferencesDatabase {
    LevelAssetReferencesWithTracks levels;
    int revision = 0;  // changes whenever a level changes
    LevelAssetDatabaseMetaData metaData;

    void Members(MemberList& m) {
        m("levels", levels);
        m("revision", revision);
        m("metaData", metaData);
    }
};
