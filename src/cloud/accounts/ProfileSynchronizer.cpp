#include "ProfileSynchronizer.h"

#include "PublicData.h"
#include "foundation/records/hashtable_difference.h"

Routine ProfileSynchronizer::Synchronize(EnumeratorResult<std::optional<Profile>> result) {
    if (!cache_.GetLocal().IsValid()) co_return;
    const EnumeratorResult<Profile> profile;
    co_yield SynchronizeInternal(profile);
    result.value = profile.value;
}

Routine ProfileSynchronizer::SynchronizeAndApply(EnumeratorResult<Profile> result) {
    co_yield SynchronizeInternal(result);
    OnNewData(result);
}

Routine ProfileSynchronizer::SynchronizeInternal(EnumeratorResult<Profile> result) {
    result.value = {};
    if (!cache_.HasValidCloud()) {
        const EnumeratorResult<std::optional<Profile>> found;
        co_yield profiles_.GetProfile(found);
        cache_.cloud = found;
    }
    if (!cache_.cloud) co_return;  // no answer: there may be a profile already
    if (cache_.cloud->IsValid()) {
        result.value = *cache_.cloud;
        co_yield UpdatePublicData(result);
    } else if (const Profile& local = cache_.GetLocal(); local.IsValid()) {
        co_yield profiles_.CreateProfile(local.Name, local.Avatar, result);
    }
}

Routine ProfileSynchronizer::UpdatePublicData(EnumeratorResult<Profile> result) {
    publicData_.RecreateData();
    if (!HashtableDifference::AnyDifference(result.value.PublicData, publicData_.GetCachedData()))
        co_return;
    const EnumeratorResult<Profile> updated;
    co_yield profiles_.UpdateProfile({}, {}, updated);
    if (updated.value.IsValid()) result.value = updated.value;
}

// Name and face are taken from the service, the progress from the game, which has the latest. The
// player may have been renamed or signed out since the request, so this uses the current copies,
// not the argument.
void ProfileSynchronizer::OnNewData(const Profile&) {
    Profile profile = cache_.HasValidCloud() ? *cache_.cloud : cache_.GetLocal();
    if (!profile.IsValid()) return;
    publicData_.RecreateData();
    profile.PublicData = publicData_.GetCachedData();
    cache_.SetLocal(std::move(profile));
}
