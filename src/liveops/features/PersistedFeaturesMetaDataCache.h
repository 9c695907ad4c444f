// The metadata of runs, which the player's document leaves out: it stays on this device.
#pragma once
#include "FeatureData.h"
#include "foundation/records/json.h"
#include "foundation/records/members.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <map>
#include <optional>
#include <set>
#include <vector>

class PersistedFeaturesMetaDataCache {
public:
    PersistedFeaturesMetaDataCache();

    std::optional<int> FindVersion(std::string_view id) const;  // none: it isn't here
    // Null and 0 if it isn't here.
    void Get(FeatureData& featureData) const;
    void Set(const FeatureData& featureData);
    // Drops all others.
    void Prune(const std::set<std::string_view>& idsInUse);
    void Save();  // what has changed since the last time

private:
    struct Stored {
        struct Entry {
            Json MetaData;
            int MetaDataVersion = 0;
            void Members(MemberList& m) {
                m("metaData", MetaData);
                m("metaDataVersion", MetaDataVersion);
            }
        };
        std::map<std::string, Entry> FeaturesMetaData;
        void Members(MemberList& m) { m("featuresMetaData", FeaturesMetaData); }
    };
    struct Entry {
        std::shared_ptr<const Json> metaData;
        int version;
    };

    PlayerPrefsSignedString slot_{"FeatureManager", "FeatureMetaData"};
    LocalStorageJSONObject<Stored> storage_{slot_};
    std::map<std::string, Entry, std::less<>> entries_;
    bool hasChanged_ = false;
};
