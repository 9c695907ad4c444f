#pragma once
#include "DefaultProfileData.h"
#include "IProfileAccess.h"
#include "ProfileSynchronizer.h"
#include "PublicData.h"

class ProfileAccess final : public IProfileAccess {
public:
    ProfileAccess(ProfileSynchronizer& synchronizer, ProfileCloud& profiles, ProfileCache& cache,
                  const IDefaultProfileFactory& defaults)
        : synchronizer_(synchronizer), profiles_(profiles), cache_(cache), defaults_(defaults) {}

    const Profile& GetLocalProfile() const override { return cache_.GetLocal(); }
    void ClearCachedCloudProfile() override { cache_.cloud.reset(); }
    void ClearCache() override;
    Routine EnsureProfileExists(EnumeratorResult<Profile> result) override;
    Routine Synchronize(EnumeratorResult<Profile> result) override;
    Routine SetProfileInformation(std::string name, std::optional<Avatar> avatar,
                                  EnumeratorResult<bool> wasSet) override;

private:
    bool IsKnownToHaveNoProfile() const { return cache_.cloud && !cache_.cloud->IsValid(); }

    ProfileSynchronizer& synchronizer_;
    ProfileCloud& profiles_;
    ProfileCache& cache_;
    const IDefaultProfileFactory& defaults_;
};

class ProfileSynchronizationSystem {
public:
    ProfileSynchronizationSystem(ICloudSynchronizer& cloudSynchronizer,
                                 IRequestFactory& requestFactory, IAnalytics& analytics,
                                 const IProfileAvatars& profileAvatars)
        : defaults_(profileAvatars),
          profiles_(requestFactory, publicDataProvider, cache_, analytics),
          synchronizer_(cloudSynchronizer, publicDataProvider, profiles_, cache_) {}

    PublicDataProvider publicDataProvider;

private:
    ProfileCache cache_;
    const DefaultProfileData defaults_;
    ProfileCloud profiles_;
    ProfileSynchronizer synchronizer_;

public:
    ProfileAccess profileAccess{synchronizer_, profiles_, cache_, defaults_};
};
