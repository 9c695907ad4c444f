/*
 * Fetches, creates and changes the profile through requests that each routine awaits before it
 * writes its result. CreateProfile and UpdateProfile share Change, which stores a valid answer in
 * both cache copies and then logs the event type given as its template argument. GetProfile leaves
 * the cache to its caller.
 */
#include "ProfileCloud.h"

#include "ProfileEvents.h"
#include "PublicData.h"
#include "analytics/events/IAnalytics.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/ProfileRecords.h"
#include "cloud/requests/SharedRecords.h"

// Gives the same invalid profile for a failed request and for a successful answer without one, so
// GetProfile must check the response again to tell them apart.
static Profile ReadProfile(const CloudRequest<ProfileResult>& request) {
    const auto& profile = request.GetResult().Profile;
    return request.GetResponse().WasSuccessful() && profile ? Profile::From(*profile) : Profile();
}

Routine ProfileCloud::GetProfile(EnumeratorResult<std::optional<Profile>> result) {
    auto request = requestFactory_.Create(Endpoints::GetProfile, NullParameters());
    co_yield request.Execute();
    const Profile profile = ReadProfile(request);
    // Only these two answers mean that the player has none, and they yield an invalid profile.
    // After other failures, the result stays unset.
    const bool hasNone = request.GetResponse().GetReturnCode() == ReturnCode::ProfileMissing ||
                         (request.GetResponse().WasSuccessful() && !request.GetResult().Profile);
    result.value = profile.IsValid() || hasNone ? std::optional(profile) : std::nullopt;
}

CreateOrUpdateProfileParameters ProfileCloud::MakeParameters(
    std::optional<std::string> name, const std::optional<Avatar>& avatar) const {
    // GetCachedData only returns what the last RecreateData built, so without this call, older
    // progress could be sent.
    publicData_.RecreateData();
    return {.UserName = std::move(name),
            .Avatar = avatar ? std::optional(avatar->ToDTO()) : std::nullopt,
            .PublicData = publicData_.GetCachedData()};
}

template <class Event> Routine ProfileCloud::Change(CloudRequest<ProfileResult> request,
                                                    EnumeratorResult<Profile> result) {
    co_yield request.Execute();
    result.value = ReadProfile(request);
    // After a failure, the cache keeps its copies and no event is logged.
    if (!result.value.IsValid()) co_return;
    cache_.SetLocal(result);
    cache_.cloud = result;
    analytics_.LogEvent(Event(result.value.Id, result.value.Avatar.Type));
}

Routine ProfileCloud::CreateProfile(std::string name, Avatar avatar,
                                    EnumeratorResult<Profile> result) {
    return Change<ProfileCreatedEvent>(
        requestFactory_.Create(Endpoints::CreateProfile, MakeParameters(std::move(name), avatar)),
        result);
}

Routine ProfileCloud::UpdateProfile(std::optional<std::string> name, std::optional<Avatar> avatar,
                                    EnumeratorResult<Profile> result) {
    return Change<ProfileEditedEvent>(
        requestFactory_.Create(Endpoints::UpdateProfile, MakeParameters(std::move(name), avatar)),
        result);
}
