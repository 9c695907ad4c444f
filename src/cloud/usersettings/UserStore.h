// Whose the document on this device is: the player's with whose copy in the cloud it came together
// last.
#pragma once
#include "cloud/users/CloudUser.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <optional>

class UserStore {
public:
    // What nobody has signed in for isn't.
    bool IsOfSomebodyElse(const CloudUser& user) const {
        return data_.LeaverId ? *data_.LeaverId != user.ExternalId
                              : data_.AttachedUserId && *data_.AttachedUserId != user.CloudId;
    }
    void SetAttachedUserId(std::optional<std::string> userId) {
        if (data_.AttachedUserId != userId) Save({std::move(userId), {}});
    }
    // Whoever signs in anew gets another account, and is the same person. False: it isn't theirs.
    bool Leave(const LeftPlayer& player) {
        if (data_.AttachedUserId != player.cloudId) return false;
        Save({{}, player.externalId});
        return true;
    }

private:
    struct Data {
        std::optional<std::string> AttachedUserId;
        std::optional<std::string> LeaverId;  // at the sign-in, once that account is gone

        void Members(MemberList& m) {
            m("attachedUserId", AttachedUserId);
            m("leaverId", LeaverId);
        }
    };
    void Save(Data data) {
        data_ = std::move(data);
        storage_.Save(data_);
    }

    PlayerPrefsSignedString slot_{"UserSettings", "Store"};
    LocalStorageJSONObject<Data> storage_{slot_};
    Data data_ = storage_.Load();
};
