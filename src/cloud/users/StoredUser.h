// The player's account on the service, stored across restarts.
#pragma once
#include "IUserCache.h"
#include "persistence/store/EncryptedSlot.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <optional>

namespace UserSynchronization {
class PersistedStateHandler : public IUserCache {
public:
    explicit PersistedStateHandler(std::string secret)
        : slot_("UserAccounts", "GeneralPersistedState", std::move(secret)) {}

    const CloudUser* GetUser() const override {
        return state_.CloudUser ? &*state_.CloudUser : nullptr;
    }
    const std::optional<std::string>& GetUserHash() const { return state_.CloudUserHash; }
    const std::optional<std::string>& GetPreviousExternalId() const {
        return state_.PreviousExternalId;
    }

    // userHash is the hash of the data that the service has received.
    void SetRegistered(CloudUser user, std::string userHash);
    void SetPreviousExternalId(std::string id);
    void Clear();

private:
    struct PersistedState {
        std::optional<::CloudUser> CloudUser;
        std::optional<std::string> CloudUserHash;
        std::optional<std::string> PreviousExternalId;  // for moving the account to another sign-in

        void Members(MemberList& m) {
            m("cloudUser", CloudUser);
            m("cloudUserHash", CloudUserHash);
            m("previousExternalId", PreviousExternalId);
        }
    };

    EncryptedSlot slot_;
    LocalStorageJSONObject<PersistedState> storage_{slot_};
    PersistedState state_ = storage_.Load();
};
}  // namespace UserSynchronization
