// Whether the player has ever paid, in the "iap" section of the player's document.
#pragma once
#include "IStore.h"
#include "foundation/records/members.h"
#include "persistence/settings/IUserSettings.h"

struct IapPersistableState {
    bool IsPayingUser = false;

    void Members(MemberList& m) { m("pu", IsPayingUser, "Has the player ever made any purchases"); }
    void MergeFromOther(const IapPersistableState& newest, const IapPersistableState* last) {
        IsPayingUser |= newest.IsPayingUser || (last && last->IsPayingUser);
    }
};

class User : public IUser {
public:
    explicit User(IUserSettings& userSettings) : userSettings_(userSettings) {}
    bool IsPayingUser() const override { return State().IsPayingUser; }
    void MarkAsPayingUser() override { Set(true); }
    void MarkAsNotPayingUser() override { Set(false); }

private:
    IapPersistableState& State() const { return *userSettings_.GetSettings<IapPersistableState>(); }
    void Set(bool paying) {
        State().IsPayingUser = paying;
        userSettings_.SaveLocalSettings();
    }

    IUserSettings& userSettings_;
};
