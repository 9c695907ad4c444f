// Stores who is signed in on this device with a Harbour Pass, the game's own account.
#pragma once
#include "IGoogleSignin.h"
#include "persistence/store/ILocalStorage.h"

struct IGoogleSigninStorage {
    virtual ~IGoogleSigninStorage() = default;
    virtual void SetUser(GoogleUser user) = 0;
    // Keeps the old values of members that are empty in the new data. Does nothing if nobody is
    // signed in.
    virtual void UpdateUser(const GoogleUser& user) = 0;
    virtual const std::optional<GoogleUser>& GetUser() const = 0;
    virtual void ResetUser() = 0;
    virtual void SetSessionValidity(bool isValid) = 0;
    virtual bool GetSessionValidity() const = 0;
};

class GoogleSigninStorage final : public IGoogleSigninStorage {
public:
    struct StorageObject {
        std::optional<GoogleUser> CurrentUser;
        bool SessionValidity = false;

        bool operator==(const StorageObject&) const = default;
        void Members(MemberList& m) {
            m("CurrentUser", CurrentUser);
            m("SessionValidity", SessionValidity);
        }
    };

    explicit GoogleSigninStorage(ILocalStorageObject<StorageObject>& slot)
        : slot_(slot), stored_(slot.Load()) {}

    void SetUser(GoogleUser user) override;
    void UpdateUser(const GoogleUser& user) override;
    const std::optional<GoogleUser>& GetUser() const override { return stored_.CurrentUser; }
    void ResetUser() override { Store({}); }
    void SetSessionValidity(bool isValid) override;
    bool GetSessionValidity() const override { return stored_.SessionValidity; }

private:
    void Store(StorageObject changed);

    ILocalStorageObject<StorageObject>& slot_;
    StorageObject stored_;
};
