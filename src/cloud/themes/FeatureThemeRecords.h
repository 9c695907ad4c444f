// Lists that the build writes into the manifest, about the folders in content/Themes.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct FeatureAssetIdentifiersMap {
    static constexpr const char* path = "FeatureAssetIdentifiersMap";
    struct StorageData {
        std::string featureName;
        std::vector<std::string> ids;
        void Members(MemberList& m) {
            m("featureName", featureName);
            m("ids", ids);
        }
    };
    std::vector<StorageData> map;
    void Members(MemberList& m) { m("map", map); }
};

struct FallbackAssetIds {
    static constexpr const char* path = "FallbackAssetIds";
    struct FeatureFallbackId {
        std::string FeatureName, FallbackId;
        void Members(MemberList& m) {
            m("FeatureName", FeatureName);
            m("FallbackId", FallbackId);
        }
    };
    std::vector<FeatureFallbackId> featureFallbackIds;
    void Members(MemberList& m) { m("featureFallbackIds", featureFallbackIds); }
};
