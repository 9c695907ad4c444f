// Signs in the person who uses this machine, with their name from the system. No browser is needed,
// because the game fills in the page itself. The tokens for renewing the session aren't stored.
#pragma once
#include "BrowserBridge.h"
#include "GoogleSignInSdk.h"
#include "OAuthSignin.h"

class SigninBrowser;

class MachineSignIn final : public IGoogleSignInSdk {
public:
    MachineSignIn(const SigninBrowser& browser, std::string issuer)
        : browser_(browser), issuer_(std::move(issuer)) {}

    void Configure(GoogleSignInConfiguration configuration) override;
    Task SignIn() override;
    Task SignInSilently() override;
    void SignOut() override;
    void Disconnect() override {}  // players withdraw their consent on the service's page

private:
    struct MemorySlot final : ILocalStorageObject<AuthenticationStorageDTO> {
        void Save(const AuthenticationStorageDTO&) override {}
        AuthenticationStorageDTO Load() const override { return {}; }
        bool Exists() const override { return false; }
        void Delete() override {}
    };
    struct Session {
        Session(const SigninBrowser& browser, GoogleSigninSetupData data);
        MemorySlot slot;
        AuthenticationStorage storage{slot};
        BrowserBridge bridge;
        OAuthService service{bridge, storage};
        OAuthSignin signin;
    };
    using RunningTask = std::shared_ptr<GoogleSignInTask>;
    Routine LogIn(RunningTask task);
    Routine RefreshLogin(RunningTask task);
    void Finish(GoogleSignInTask& task, const IGoogleSignin::LoginResult& result) const;

    const SigninBrowser& browser_;
    const std::string issuer_;
    std::unique_ptr<Session> session_;
    Fiber working_;
};
