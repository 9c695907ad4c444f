// The roles of the player's document in a synchronisation with the cloud.
#pragma once
#include "cloud/requests/UserSettingsDTO.h"

#include <optional>

// The last copy that the cloud has sent.
struct ICloudDataCache {
    virtual ~ICloudDataCache() = default;
    virtual bool HasCachedData() const = 0;
    virtual const UserSettingsDTO& Get() const = 0;
    virtual void Set(std::optional<UserSettingsDTO> userSettings) = 0;
};

struct ILocalDataCache {
    virtual ~ILocalDataCache() = default;
    virtual Json GetPrivateSettings() const = 0;
    virtual Json GetPublicSettings() const = 0;
    virtual void Save() = 0;
    // Replaces this document with another player's at the next start. The running modules still
    // belong to the old player, so their changes aren't written from here on.
    virtual void ReplaceForNextStart(const UserSettingsDTO& userSettings) = 0;
    virtual bool IsReplaced() const = 0;  // if so, changes made now are lost
};

struct IDataMerger {
    virtual ~IDataMerger() = default;
    // Merges all sections, or none if one of them throws. Sections that this version can't read are
    // merged after an update that can.
    virtual void MergeLocalWithData(const UserSettingsDTO& userSettings) = 0;
};

struct IChangeDetector {
    virtual ~IChangeDetector() = default;
    virtual bool AnyLocalChanges() const = 0;
    // The differences from the cached copy, which must exist: paths such as
    // "privateSettings.in.amounts.Coin" with the new value, or with true if it was removed.
    // Leaves out members that only newer versions have, so the cloud keeps them.
    virtual void GetChanges(Json& valuesToSet, Json& valuesToUnset) const = 0;
};
