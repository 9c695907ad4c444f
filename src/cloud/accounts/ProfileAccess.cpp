#include "ProfileAccess.h"

void ProfileAccess::ClearCache() {
    cache_.SetLocal({});
    cache_.cloud.reset();
    ProfileCleared.Raise();
}

Routine ProfileAccess::EnsureProfileExists(EnumeratorResult<Profile> result) {
    result.value = GetLocalProfile();
    if (HasValidLocalProfile()) co_return;
    co_yield Synchronize(result);
    if (HasValidLocalProfile() || !IsKnownToHaveNoProfile()) co_return;
    const std::string name = defaults_.GetDefaultProfileName();
    co_yield profiles_.CreateProfile(name, defaults_.GetDefaultProfileAvatar(name), result);
}

Routine ProfileAccess::Synchronize(EnumeratorResult<Profile> result) {
    co_yield synchronizer_.SynchronizeAndApply(result);
    ProfileSynchronized.Raise();
}

Routine ProfileAccess::SetProfileInformation(std::string name, std::optional<Avatar> avatar,
                                             EnumeratorResult<bool> wasSet) {
    const EnumeratorResult<Profile> result;
    // The service may still have a profile for this device, which is then renamed.
    if (!HasValidLocalProfile()) co_yield Synchronize(result);
    result.value = {};
    if (HasValidLocalProfile())
        co_yield profiles_.UpdateProfile(name, avatar, result);
    else if (IsKnownToHaveNoProfile())
        co_yield profiles_.CreateProfile(
            name, avatar ? *avatar : defaults_.GetDefaultProfileAvatar(name), result);
    wasSet.value = result.value.IsValid();
}
