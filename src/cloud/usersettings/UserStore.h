// Whose the document on this device is: the player's with whose copy in the cloud it came together
// last.
#pragma once
#include "cloud/accounts/IAccount.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <optional>

// Who deletes their account and signs in anew gets another one, and is still the same person.
class UserStore {
public:
    explicit UserStore(const IAccount& account) : account_(account) { NotePerson(); }

    // What nobody has signed in for isn't.
    bool IsOfSomebodyElse(const CloudUser& user) const {
        return data_ != Data() && data_.AttachedUserId != user.CloudId &&
               data_.Person != PersonOf(user);
    }
    void SetAttachedUserId(std::optional<std::string> userId) {
        if (data_.AttachedUserId == userId) return;
        Save({std::move(userId), {}});
        NotePerson();
    }
    // The sign-in of an account can change, and earlier versions haven't noted it.
    void NotePerson() {
        const CloudUser* const user = account_.GetCloudUser();
        if (user && data_.AttachedUserId == user->CloudId && data_.Person != PersonOf(*user))
            Save({user->CloudId, PersonOf(*user)});
    }
    // Nobody has two under one sign-in: this one is gone, wherever it was deleted.
    std::optional<LeftPlayer> FormerAccountOf(const CloudUser& user) const {
        if (!data_.AttachedUserId || data_.AttachedUserId == user.CloudId ||
            data_.Person != PersonOf(user))
            return {};
        return LeftPlayer{user.ExternalId, *data_.AttachedUserId};
    }
    // The document still belongs to that person. False: it isn't theirs.
    bool Leave(const LeftPlayer& player) {
        if (data_.AttachedUserId != player.cloudId) return false;
        if (data_.Person) Save({{}, data_.Person});  // else nobody can tell who signs in anew
        return true;
    }

private:
    struct Data {
        std::optional<std::string> AttachedUserId;  // none: that account is gone
        std::optional<std::string> Person;          // by their sign-in

        bool operator==(const Data&) const = default;
        void Members(MemberList& m) {
            m("attachedUserId", AttachedUserId);
            m("person", Person);
        }
    };
    static std::string PersonOf(const CloudUser& user) {
        return user.AccountType + " " + user.ExternalId;
    }
    void Save(Data data) {
        data_ = std::move(data);
        storage_.Save(data_);
    }

    const IAccount& account_;
    PlayerPrefsSignedString slot_{"UserSettings", "Store"};
    LocalStorageJSONObject<Data> storage_{slot_};
    Data data_ = storage_.Load();
};
