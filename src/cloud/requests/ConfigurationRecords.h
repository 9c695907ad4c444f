// Records for the game's settings, and for archives of content.
#pragma once
#include "SharedRecords.h"
#include "foundation/records/json.h"

#include <map>

struct ConfigurationGetParameters {
    int Version = 0;  // the one that the game has
    Json TargetingParameters;

    void Members(MemberList& m) {
        m("version", Version);
        m("targetingParameters", TargetingParameters);
    }
};

struct ConfigurationGetResult {
    Json Configuration;  // null with NoErrorAlreadyLatestVersion
    std::optional<::MetaData> MetaData;

    void Members(MemberList& m) {
        m("configuration", Configuration);
        m("metaData", MetaData);
    }
};

struct AssetBundlesGetParameters {
    int Version = 0;  // of the list that the game has
    Json TargetingParameters;

    void Members(MemberList& m) {
        m("version", Version);
        m("targetingParameters", TargetingParameters);
    }
};

struct AssetBundleDTO {
    std::string URL, Filename, UpdatedAt, ExternalId;

    void Members(MemberList& m) {
        m("URL", URL);
        m("Filename", Filename);
        m("UpdatedAt", UpdatedAt);
        m("ExternalId", ExternalId);
    }
};

struct AssetBundlesGetResult {
    int Version = 0;
    std::optional<std::map<std::string, AssetBundleDTO>> AssetBundles;  // by name, if any changed
    std::optional<::MetaData> MetaData;

    void Members(MemberList& m) {
        m("version", Version);
        m("assetBundles", AssetBundles);
        m("metaData", MetaData);
    }
};
