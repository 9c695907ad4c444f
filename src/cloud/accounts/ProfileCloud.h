// Fetches the player's profile from the service, and creates or changes it there. After a change,
// both copies in the cache are updated at once.
#pragma once
#include "ProfileCache.h"
#include "cloud/requests/IRequestFactory.h"

struct CreateOrUpdateProfileParameters;
struct IAnalytics;
struct IPublicDataProvider;
struct ProfileResult;

class ProfileCloud {
public:
    ProfileCloud(IRequestFactory& requestFactory, IPublicDataProvider& publicData,
                 ProfileCache& cache, IAnalytics& analytics)
        : requestFactory_(requestFactory),
          publicData_(publicData),
          cache_(cache),
          analytics_(analytics) {}

    // Not set if the request failed. An invalid profile means that the player has none.
    Routine GetProfile(EnumeratorResult<std::optional<Profile>> result);

    // The result is invalid if the request failed. If the name or avatar isn't set, UpdateProfile
    // keeps the old one.
    Routine CreateProfile(std::string name, Avatar avatar, EnumeratorResult<Profile> result);
    Routine UpdateProfile(std::optional<std::string> name, std::optional<Avatar> avatar,
                          EnumeratorResult<Profile> result);

private:
    CreateOrUpdateProfileParameters MakeParameters(std::optional<std::string> name,
                                                   const std::optional<Avatar>& avatar) const;
    template <class Event>
    Routine Change(CloudRequest<ProfileResult> request, EnumeratorResult<Profile> result);

    IRequestFactory& requestFactory_;
    IPublicDataProvider& publicData_;
    ProfileCache& cache_;
    IAnalytics& analytics_;
};
