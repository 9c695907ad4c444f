// Updates the player's profile from the service, and sends the public part of their progress there.
#pragma once
#include "ProfileCloud.h"
#include "cloud/sync/ICloudSynchronizer.h"

class ProfileSynchronizer final : public CloudSynchronizable<Profile> {
public:
    ProfileSynchronizer(ICloudSynchronizer& cloudSynchronizer, IPublicDataProvider& publicData,
                        ProfileCloud& profiles, ProfileCache& cache)
        : publicData_(publicData), profiles_(profiles), cache_(cache) {
        cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
    }

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    // Does nothing for players without a profile.
    Routine Synchronize(EnumeratorResult<std::optional<Profile>> result) override;
    void OnNewData(const Profile&) override;

    // Synchronises and applies the result now. Also adopts a profile that the service has kept from
    // an earlier installation.
    Routine SynchronizeAndApply(EnumeratorResult<Profile> result);

private:
    Routine SynchronizeInternal(EnumeratorResult<Profile> result);
    Routine UpdatePublicData(EnumeratorResult<Profile> result);

    IPublicDataProvider& publicData_;
    ProfileCloud& profiles_;
    ProfileCache& cache_;
};
