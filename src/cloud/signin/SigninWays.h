// Chooses the way to sign in. Players use the browser; a command can choose another way for its
// run.
#pragma once
#include "GoogleSignin.h"
#include "MachineSignIn.h"
#include "persistence/store/EncryptedSlot.h"
#include "persistence/store/LocalStorageJSONObject.h"

NAMED_ENUM(SigninWay, browser, direct, none)

class SigninWays final : public IGoogleSignin {
public:
    // The secret encrypts the session.
    SigninWays(BrowserBridge::OpenPage openPage, const SigninBrowser& browser,
               GoogleSigninSetupData data, const std::string& secret);

    // Can be called repeatedly. Objects of a way that is no longer used stay alive, so routines
    // they returned earlier don't lose them.
    void Use(SigninWay way);

    Routine Login(EnumeratorResult<LoginResult> result) override { return used_->Login(result); }
    Routine Logout(LogoutOptions options, EnumeratorResult<LogoutResult> result) override {
        return used_->Logout(std::move(options), result);
    }
    Routine RefreshLogin(EnumeratorResult<RefreshResult> result) override {
        return used_->RefreshLogin(result);
    }

private:
    // Groups what only the direct way needs, so that it can be created as a whole. Moving signin
    // above service, or service above sdk, would pass on objects that aren't constructed yet.
    struct Direct {
        Direct(const SigninBrowser& browser, const GoogleSigninSetupData& data)
            : sdk(browser, data.OpenIdUrl), signin(data, service) {}
        MachineSignIn sdk;
        GoogleSigninService service{sdk};
        GoogleSignin signin;
    };

    const SigninBrowser& systemBrowser_;
    const GoogleSigninSetupData data_;
    // The session passes through a chain of wrappers, slot_, stored_ and storage_, and each is
    // initialized from the previous one. service_ comes after them and bridge_, and browser_ after
    // service_.
    EncryptedSlot slot_;
    LocalStorageJSONObject<AuthenticationStorageDTO> stored_{slot_};
    AuthenticationStorage storage_{stored_};
    BrowserBridge bridge_;
    OAuthService service_{bridge_, storage_};
    OAuthSignin browser_;
    std::unique_ptr<Direct> direct_;
    NullSignin none_;
    // The default makes the browser the way for players without any call to Use.
    IGoogleSignin* used_ = &browser_;
};
