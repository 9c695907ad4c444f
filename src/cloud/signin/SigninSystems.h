// Creates and connects everything for signing in with either kind of account. GoogleExternalAccount
// stores who is signed in, and signs players in with an IGoogleSignin. For the browser, that's
// OAuthSignin, which takes the steps. OAuthService stores their state, and BrowserBridge sends the
// requests.
#pragma once
#include "AppleAccount.h"
#include "GoogleExternalAccount.h"
#include "PassAppleAuthManager.h"
#include "SigninBrowser.h"
#include "SigninSelector.h"

struct IConstantsProvider;

// The id of this game at the issuer.
struct WebClientId {
    static constexpr const char* path = "WebClientId";
    std::string id;
    void Members(MemberList& m) { m("WebClientId", id); }
};

struct GoogleSigninSystem {
    static constexpr const char* SCOPES = "openid email profile";

    GoogleSigninSystem(SigninBrowser& browser, const IConstantsProvider& constants);
    SigninSelector googleSignin;
};

struct IGoogleSynchronizationFacade {
    virtual ~IGoogleSynchronizationFacade() = default;
    virtual const std::optional<GoogleUser>& GetCurrentGoogleUser() const = 0;
};

class GoogleSynchronizationSystem final : public IGoogleSynchronizationFacade {
public:
    GoogleSynchronizationSystem(IExternalAccountRegistry& registry, IGoogleSignin& signin,
                                ICloudSynchronizer& synchronizer,
                                IApplicationLifeCycleEvents& lifeCycle,
                                const IConstantsProvider& constants);
    const std::optional<GoogleUser>& GetCurrentGoogleUser() const override {
        return storage_.GetUser();
    }

private:
    EncryptedSlot slot_;
    LocalStorageJSONObject<GoogleSigninStorage::StorageObject> stored_{slot_};
    GoogleSigninStorage storage_{stored_};
    GoogleExternalAccount account_;
    GoogleRefreshCloudSynchronizable refresh_{account_};
};

class AppleSigninSystem {
public:
    AppleSigninSystem(IApplicationLifeCycleEvents& lifeCycle, SigninBrowser& browser,
                      const IConstantsProvider& constants);

private:
    EncryptedSlot slot_;
    LocalStorageJSONObject<AppleUserStorage::PersistableState> stored_{slot_};
    AppleUserStorage storage_{stored_};
    PassAppleAuthManager manager_;

public:
    CredentialsMonitor appleEvents;
    QuillanAppleSignin appleSignin;
};

// Registers accounts of the type "apple" on platforms that support it. So far there are none.
class AppleSynchronizationSystem {
public:
    AppleSynchronizationSystem(IExternalAccountRegistry& registry, IAppleSignin& signin,
                               IAppleEvents& events);
    void RegisterAccount();  // registers it anyway, for this run

private:
    static constexpr bool isSupported = false;

    IExternalAccountRegistry& registry_;
    IAppleSignin& signin_;
    IAppleEvents& events_;
    std::unique_ptr<AppleAccount> account_;
};
