// The player's friends who also play, with the public part of their progress.
#pragma once
#include "CloudUser.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/json.h"

#include <vector>

// The quoted keys are separate from the C++ names: CloudId goes under "_id". A field can be
// renamed freely, but a changed key no longer matches data that has the old one.
struct UserSettingsForCloudUser {
    std::string CloudId;
    Json PublicSettings;
    int Version = 0;

    void Members(MemberList& m) {
        m("_id", CloudId);
        m("publicSettings", PublicSettings);
        m("version", Version);
    }
};

struct IFriendsCache {
    virtual ~IFriendsCache() = default;
    // Both getters return references, not copies, so copy the data if you need it across a
    // co_yield.
    virtual const std::vector<CloudUser>& GetFriendsCloudUser() const = 0;
    virtual const std::vector<UserSettingsForCloudUser>& GetFriendsSettings() const = 0;
};

struct IFriendsEvents {
    virtual ~IFriendsEvents() = default;
    Event<> FriendsAndSettingsSynchronized;
};

struct IFriendsDataDownloader {
    virtual ~IFriendsDataDownloader() = default;
    virtual Routine UpdateFriendDataNow() = 0;
    virtual void ResetData() = 0;
};
