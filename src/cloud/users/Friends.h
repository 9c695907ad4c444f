// Fetches the player's friends, and stores them for times without a connection.
#pragma once
#include "IFriends.h"
#include "cloud/requests/UserRecords.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct IRequestFactory;

namespace FriendsSynchronization {
class PersistedStateHandler : public IFriendsCache {
public:
    PersistedStateHandler();
    const std::vector<CloudUser>& GetFriendsCloudUser() const override { return state_.CloudUsers; }
    const std::vector<UserSettingsForCloudUser>& GetFriendsSettings() const override {
        return state_.FriendsSettings;
    }
    void Set(std::vector<CloudUser> users, std::vector<UserSettingsForCloudUser> settings);

private:
    struct PersistableState {
        std::vector<UserSettingsForCloudUser> FriendsSettings;
        std::vector<CloudUser> CloudUsers;

        void Members(MemberList& m) {
            m("friendsSettings", FriendsSettings);
            m("friendsUsers", CloudUsers);
        }
    };

    PlayerPrefsSignedString slot_{"UserSettings", "FriendData"};
    LocalStorageJSONObject<PersistableState> storage_{slot_};
    PersistableState state_ = storage_.Load();
};

class FriendsDataDownloader : public CloudSynchronizable<GetFriendsDataResult>,
                              public IFriendsEvents,
                              public IFriendsDataDownloader {
public:
    FriendsDataDownloader(IRequestFactory& requestFactory, PersistedStateHandler& state,
                          ICloudSynchronizer& cloudSynchronizer)
        : requestFactory_(requestFactory), state_(state) {
        cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
    }

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::User; }
    Routine Synchronize(EnumeratorResult<std::optional<GetFriendsDataResult>> result) override;
    void OnNewData(const GetFriendsDataResult& data) override;

    Routine UpdateFriendDataNow() override;
    void ResetData() override { state_.Set({}, {}); }

private:
    IRequestFactory& requestFactory_;
    PersistedStateHandler& state_;
};
}  // namespace FriendsSynchronization

struct FriendsSynchronizationSystem {
    FriendsSynchronizationSystem(IRequestFactory& requestFactory,
                                 ICloudSynchronizer& cloudSynchronizer)
        : friendsDataDownloader(requestFactory, friendsCache, cloudSynchronizer) {}

    FriendsSynchronization::PersistedStateHandler friendsCache;
    FriendsSynchronization::FriendsDataDownloader friendsDataDownloader;
};
