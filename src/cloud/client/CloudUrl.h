// The address of a service that a developer has chosen in place of the build's own.
#pragma once
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <memory>

class Commands;

class PersistableCloudUrlCache {
public:
    // The address for this run: the stored one if there is one, unless the command line names a
    // service.
    std::string ApplyOverride(std::string cloudUrl) const;
    void SetCloudUrl(std::string cloudUrl);  // used from the next start on

private:
    struct PersistableCloudUrl {
        std::string CloudUrl;
        void Members(MemberList& m) { m("cloudUrl", CloudUrl); }
    };

    PlayerPrefsSignedString slot_{"GameWebService", "ChangedCloudUrl"};
    LocalStorageJSONObject<PersistableCloudUrl> storage_{slot_};
    PersistableCloudUrl stored_ = storage_.Load();
};

// Shows the stored address on top of the game, and adds a command to change it.
class CloudUrlDrawer {
public:
    CloudUrlDrawer(Commands& commands, PersistableCloudUrlCache& changedUrl);

private:
    std::shared_ptr<void> label_;
};
