// Remembers who owns the document on this device: the player whose copy in the cloud it was last
// synchronised with.
#pragma once
#include "cloud/accounts/IAccount.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <optional>

// If players delete their account and sign in again, they get a new account, but are still the same
// person.
class UserStore {
public:
    explicit UserStore(const IAccount& account) : account_(account) { StorePerson(); }

    // False if nobody has signed in for this document yet.
    bool BelongsToOtherUser(const CloudUser& user) const {
        return data_ != Data() && data_.AttachedUserId != user.CloudId &&
               data_.Person != PersonIdOf(user);
    }
    void SetAttachedUserId(std::optional<std::string> userId) {
        if (data_.AttachedUserId == userId) return;
        Save({std::move(userId), {}});
        StorePerson();
    }
    // Stores the person again, because the sign-in of an account can change, and earlier versions
    // didn't store it.
    void StorePerson() {
        const CloudUser* const user = account_.GetCloudUser();
        if (user && data_.AttachedUserId == user->CloudId && data_.Person != PersonIdOf(*user))
            Save({user->CloudId, PersonIdOf(*user)});
    }
    // The same person's earlier account, if there was one. It was deleted on some device, because
    // each sign-in has only one account.
    std::optional<DeletedPlayer> FindPreviousAccount(const CloudUser& user) const {
        if (!data_.AttachedUserId || data_.AttachedUserId == user.CloudId ||
            data_.Person != PersonIdOf(user))
            return {};
        return DeletedPlayer{user.ExternalId, *data_.AttachedUserId};
    }
    // Call this when an account was deleted. Returns false if the document belongs to another
    // account. Otherwise, it still belongs to the same person.
    bool ForgetDeletedAccount(const DeletedPlayer& player) {
        if (data_.AttachedUserId != player.cloudId) return false;
        if (data_.Person) Save({{}, data_.Person});  // else only the id can identify them
        return true;
    }

private:
    struct Data {
        std::optional<std::string> AttachedUserId;  // not set: account deleted, or none yet
        std::optional<std::string> Person;          // identified by their sign-in

        bool operator==(const Data&) const = default;
        void Members(MemberList& m) {
            m("attachedUserId", AttachedUserId);
            m("person", Person);
        }
    };
    static std::string PersonIdOf(const CloudUser& user) {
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
