// Keeps the player's profile as the service has it, and tells the service what others may see of
// the player's progress.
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
    // Nobody gets a profile by this, and who has none sends nothing.
    Routine Synchronize(EnumeratorResult<std::optional<Profile>> result) override;
    void OnNewData(const Profile&) override;

    // Now. This also adopts a profile that the service has kept for a new installation.
    Routine SynchronizeAndApply(EnumeratorResult<Profile> result);

private:
    Routine SynchronizeInternal(EnumeratorResult<Profile> result);
    Routine UpdatePublicData(EnumeratorResult<Profile> result);

    IPublicDataProvider& publicData_;
    ProfileCloud& profiles_;
    ProfileCache& cache_;
};
