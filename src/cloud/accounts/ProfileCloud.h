// Asks the service for the player's profile, and has it made or changed there. What comes back from
// a change counts at once, here and in the run's copy of the service's.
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

    // None where the service didn't answer: only an invalid one says that there is no profile.
    Routine GetProfile(EnumeratorResult<std::optional<Profile>> result);

    // The result is invalid if it didn't work. An update leaves alone what it isn't given.
    Routine CreateProfile(std::string name, Avatar avatar, EnumeratorResult<Profile> result);
    Routine UpdateProfile(std::optional<std::string> name, std::optional<Avatar> avatar,
                          EnumeratorResult<Profile> result);

private:
    CreateOrUpdateProfileParameters Describe(std::optional<std::string> name,
                                             const std::optional<Avatar>& avatar) const;
    template <class Event>
    Routine Change(CloudRequest<ProfileResult> request, EnumeratorResult<Profile> result);

    IRequestFactory& requestFactory_;
    IPublicDataProvider& publicData_;
    ProfileCache& cache_;
    IAnalytics& analytics_;
};
