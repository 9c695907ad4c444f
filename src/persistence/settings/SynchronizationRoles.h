// What a synchronisation with the cloud needs of the player's document.
#pragma once
#include "cloud/requests/UserSettingsDTO.h"

#include <optional>

// The copy that the cloud has sent last. It stays exactly as it came.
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
    // Another player's document takes the place of this one with the next start. The modules that
    // still run are the old player's: nothing that they change is written from here on.
    virtual void ReplaceForNextStart(const UserSettingsDTO& userSettings) = 0;
    virtual bool IsReplaced() const = 0;  // what is given now would be lost
};

struct IDataMerger {
    virtual ~IDataMerger() = default;
    // All sections, or none if one of them throws. One that this program can't read waits until it
    // can.
    virtual void MergeLocalWithData(const UserSettingsDTO& userSettings) = 0;
};

struct IChangeDetector {
    virtual ~IChangeDetector() = default;
    virtual bool AnyLocalChanges() const = 0;
    // Against the cached copy, which has to be there: "privateSettings.in.amounts.Coin" and the
    // like, with the new value or, for what is gone, true. What this program doesn't know belongs
    // to newer ones, and stays.
    virtual void GetChanges(Json& valuesToSet, Json& valuesToUnset) const = 0;
};
