// The player's own profile, for whoever shows or changes it. Nobody has one before somebody asks
// for it.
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

    virtual void ClearCachedCloudProfile() = 0;  // it is fetched again, as after signing in
    virtual void ClearCache() = 0;  // there is no profile any more, as after signing out

    // The player's, or else one with a name and a face by chance. Invalid if nobody can be reached.
    virtual Routine EnsureProfileExists(EnumeratorResult<Profile> result) = 0;
    virtual Routine Synchronize(EnumeratorResult<Profile> result) = 0;
    // Without an avatar it stays the same; who had none gets one by chance.
    virtual Routine SetProfileInformation(std::string name, std::optional<Avatar> avatar,
                                          EnumeratorResult<bool> wasSet) = 0;

    Event<> ProfileSynchronized;  // after each time, however it went
    Event<> ProfileCleared;       // the player is nobody now
};
