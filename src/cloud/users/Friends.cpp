#include "Friends.h"

#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/SharedRecords.h"

namespace FriendsSynchronization {
PersistedStateHandler::PersistedStateHandler() {
    std::erase_if(state_.CloudUsers, [](const CloudUser& user) { return user.ExternalId.empty(); });
}

void PersistedStateHandler::Set(std::vector<CloudUser> users,
                                std::vector<UserSettingsForCloudUser> settings) {
    state_ = {std::move(settings), std::move(users)};
    storage_.Save(state_);
}

// If the answer has neither friends nor their settings, the stored ones are kept.
Routine FriendsDataDownloader::Synchronize(
    EnumeratorResult<std::optional<GetFriendsDataResult>> result) {
    auto request = requestFactory_.Create(Endpoints::GetFriendsData, {});
    co_yield request.Execute();
    const GetFriendsDataResult& came = request.GetResult();
    if (request.GetResponse().WasSuccessful() && !(came.Friends.empty() && came.Settings.empty()))
        result.value = came;
}

// Doesn't store the friends' secrets.
void FriendsDataDownloader::OnNewData(const GetFriendsDataResult& data) {
    std::vector<CloudUser> users;
    for (const CloudUserDTO& one : data.Friends)
        users.push_back({.CloudId = one.Id,
                         .ExternalId = one.ExternalId,
                         .DisplayName = one.DisplayName,
                         .PushEnabled = one.PushEnabled});
    std::vector<UserSettingsForCloudUser> settings;
    for (const FriendUserSettingsDTO& one : data.Settings)
        settings.push_back({one.UserId, one.PublicSettings, one.Version});
    state_.Set(std::move(users), std::move(settings));
    FriendsAndSettingsSynchronized.Raise();
}

Routine FriendsDataDownloader::UpdateFriendDataNow() {
    const EnumeratorResult<std::optional<GetFriendsDataResult>> came;
    co_yield Synchronize(came);
    if (came.value) OnNewData(*came.value);
}
}  // namespace FriendsSynchronization
