// Replaces the platform's SDK for accounts of the type "apple". Here, such an account is another
// pass, with the same sign-in page.
#pragma once
#include "BrowserBridge.h"
#include "IAppleAuthManager.h"
#include "OAuthSignin.h"
#include "persistence/store/EncryptedSlot.h"
#include "persistence/store/LocalStorageJSONObject.h"

// Keeps at most one session, and creates it from the members below, which therefore hold all that
// it needs until then.
class PassAppleAuthManager final : public IAppleAuthManager {
public:
    PassAppleAuthManager(BrowserBridge::OpenPage openPage, GoogleSigninSetupData data,
                         const std::string& secret);

    void Update() override;
    void LoginWithAppleId(AppleLoginOptions options,
                          std::function<void(const AppleCredential&)> onSuccess,
                          OnError onError) override;
    void GetCredentialState(const std::string& userId,
                            std::function<void(AppleCredentialState)> onSuccess,
                            OnError onError) override;
    void SetCredentialsRevokedCallback(std::function<void(const std::string&)> callback) override {
        onRevoked_ = std::move(callback);
    }

private:
    struct Session {  // created when first needed, because most players never use it
        Session(const BrowserBridge::OpenPage& openPage, GoogleSigninSetupData data,
                ILocalStorageObject<AuthenticationStorageDTO>& slot)
            : storage(slot), bridge(openPage), signin(std::move(data), service) {}
        // The order matters. The service refers to the storage and the bridge, and the constructor
        // of signin already uses the service, so signin must come last. It's then also destroyed
        // first, while the others still exist.
        AuthenticationStorage storage;
        BrowserBridge bridge;
        OAuthService service{bridge, storage};
        OAuthSignin signin;
    };
    IGoogleSignin& Signin();
    Routine LogIn(std::function<void(const AppleCredential&)> onSuccess, OnError onError);
    Routine Check(std::function<void(AppleCredentialState)> onSuccess, OnError onError);
    // The queue has no lock, so this must run on the thread that calls Update.
    void AnswerLater(std::function<void()> answer) { callbacks_.push_back(std::move(answer)); }

    const BrowserBridge::OpenPage openPage_;
    const GoogleSigninSetupData data_;
    // Must be declared before stored_, which refers to it. The session in turn refers to stored_,
    // so it comes later.
    EncryptedSlot slot_;
    LocalStorageJSONObject<AuthenticationStorageDTO> stored_{slot_};
    std::unique_ptr<Session> session_;
    std::function<void(const std::string&)> onRevoked_;
    std::vector<std::function<void()>> callbacks_;
    // Declared last, so that the fibers are destroyed first: what their routines do on exit still
    // adds to callbacks_. With two fibers, a check doesn't replace a running sign-in.
    Fiber loggingIn_, checking_;
};
