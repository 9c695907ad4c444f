// Whose the document on this device is: the player's with whose copy in the cloud it came together
// last.
#pragma once
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <optional>

class UserStore {
public:
    const std::optional<std::string>& GetAttachedUserId() const { return data_.AttachedUserId; }
    void SetAttachedUserId(std::optional<std::string> userId) {
        if (data_.AttachedUserId == userId) return;
        data_.AttachedUserId = std::move(userId);
        storage_.Save(data_);
    }

private:
    struct Data {
        std::optional<std::string> AttachedUserId;
        void Members(MemberList& m) { m("attachedUserId", AttachedUserId); }
    };

    PlayerPrefsSignedString slot_{"UserSettings", "Store"};
    LocalStorageJSONObject<Data> storage_{slot_};
    Data data_ = storage_.Load();
};
