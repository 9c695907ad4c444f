// Stores the metadata of runs on this device. The player's document doesn't contain it.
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

    std::optional<int> FindVersion(std::string_view id) const;  // nullopt if it isn't here
    // Sets the run's metadata and its version, or null and 0 if they aren't here.
    void Get(FeatureData& featureData) const;
    void Set(const FeatureData& featureData);
    // Removes the metadata of all other runs.
    void Prune(const std::set<std::string_view>& idsInUse);
    void Save();  // only if something has changed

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
