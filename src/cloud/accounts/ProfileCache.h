// Keeps two copies of the player's own profile: the game's, which is stored, and the service's, as
// it was last received in this run.
#pragma once
#include "Profile.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <optional>

class ProfileCache {
public:
    ProfileCache() {
        if (!local_.IsValid()) SetLocal({});
    }

    const Profile& GetLocal() const { return local_; }
    void SetLocal(Profile profile) {
        local_ = std::move(profile);
        storage_.Save(local_);
    }

    // Not set if it isn't known yet; invalid if the service has no profile for the player.
    std::optional<Profile> cloud;
    bool HasValidCloud() const { return cloud && cloud->IsValid(); }

private:
    PlayerPrefsSignedString slot_{"ProfileSynchronization", "localProfileStorage"};
    LocalStorageJSONObject<Profile> storage_{slot_};
    Profile local_ = storage_.Load();
};
