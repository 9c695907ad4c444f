// The address of the service, where a developer has stored another one than the build's.
#pragma once
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <memory>

class Commands;

class PersistableCloudUrlCache {
public:
    // Which one counts in this run. The command line has the last word.
    std::string InPlaceOf(std::string cloudUrl) const;
    void SetCloudUrl(std::string cloudUrl);  // holds from the next start on

private:
    struct PersistableCloudUrl {
        std::string CloudUrl;
        void Members(MemberList& m) { m("cloudUrl", CloudUrl); }
    };

    PlayerPrefsSignedString slot_{"GameWebService", "ChangedCloudUrl"};
    LocalStorageJSONObject<PersistableCloudUrl> storage_{slot_};
    PersistableCloudUrl stored_ = storage_.Load();
};

// Shows it over the game and lets developers change it.
class CloudUrlDrawer {
public:
    CloudUrlDrawer(Commands& commands, PersistableCloudUrlCache& changedUrl);

private:
    std::shared_ptr<void> label_;
};
