// Reads and changes the player's own profile. Players have no profile until something needs one.
#pragma once
#include "Profile.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <optional>

struct IProfileAccess {
    virtual ~IProfileAccess() = default;
    bool HasValidLocalProfile() const { return GetLocalProfile().IsValid(); }
    virtual const Profile& GetLocalProfile() const = 0;

    virtual void ClearCachedCloudProfile() = 0;  // the next Synchronize fetches it again
    virtual void ClearCache() = 0;               // removes the profile, as after signing out

    // Returns the player's profile, or creates one with a random name and face. The result is
    // invalid if that fails.
    virtual Routine EnsureProfileExists(EnumeratorResult<Profile> result) = 0;
    virtual Routine Synchronize(EnumeratorResult<Profile> result) = 0;
    // If the avatar isn't set, the player keeps the old one, or gets a random one.
    virtual Routine SetProfileInformation(std::string name, std::optional<Avatar> avatar,
                                          EnumeratorResult<bool> wasSet) = 0;

    Event<> ProfileSynchronized;  // after each call of Synchronize, successful or not
    Event<> ProfileCleared;       // there is no profile any more
};
