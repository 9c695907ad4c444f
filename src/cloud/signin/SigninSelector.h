// Chooses the way to sign in. Players use the browser; a command can choose another way for the
// current run.
#pragma once
#include "GoogleSignin.h"
#include "MachineSignIn.h"
#include "persistence/store/EncryptedSlot.h"
#include "persistence/store/LocalStorageJSONObject.h"

NAMED_ENUM(SigninMethod, browser, direct, none)

class SigninSelector final : public IGoogleSignin {
public:
    // The secret encrypts the session.
    SigninSelector(BrowserBridge::OpenPage openPage, const SigninBrowser& browser,
                   GoogleSigninSetupData data, const std::string& secret);

    // Affects later calls only: a routine that was already returned still belongs to the way that
    // created it.
    void Use(SigninMethod way);

    Routine Login(EnumeratorResult<LoginResult> result) override {
        return selected_->Login(result);
    }
    Routine Logout(LogoutOptions options, EnumeratorResult<LogoutResult> result) override {
        return selected_->Logout(std::move(options), result);
    }
    Routine RefreshLogin(EnumeratorResult<RefreshResult> result) override {
        return selected_->RefreshLogin(result);
    }

private:
    // The members are constructed in the order of declaration, and each needs the one before it:
    // service takes sdk, and signin takes service.
    struct DirectSignin {
        DirectSignin(const SigninBrowser& browser, const GoogleSigninSetupData& data)
            : sdk(browser, data.OpenIdUrl), signin(data, service) {}
        MachineSignIn sdk;
        GoogleSigninService service{sdk};
        GoogleSignin signin;
    };

    const SigninBrowser& systemBrowser_;
    // Both ways are built from this data, the direct one possibly much later, so it's kept here
    // and declared before browserSignin_.
    const GoogleSigninSetupData data_;
    // From here to browserSignin_, the order of declaration matters: stored_ wraps slot_, storage_
    // wraps stored_, and service_ needs bridge_ and storage_.
    EncryptedSlot slot_;
    LocalStorageJSONObject<AuthenticationStorageDTO> stored_{slot_};
    AuthenticationStorage storage_{stored_};
    BrowserBridge bridge_;
    OAuthService service_{bridge_, storage_};
    OAuthSignin browserSignin_;
    std::unique_ptr<DirectSignin> directSignin_;
    NullSignin noSignin_;
    // Points to a member or into directSignin_, never to null, so calls work even if Use was never
    // called.
    IGoogleSignin* selected_ = &browserSignin_;
};
