// Signs the player in, or out if they are signed in, and shows the views for that.
#pragma once
#include "IAuthenticationViews.h"
#include "foundation/fibers/enumerator_result.h"
#include "persistence/store/KorvanePlayerPrefs.h"

struct IAccount;
struct IExternalAccountRepository;

struct IAuthenticationController {
    virtual ~IAuthenticationController() = default;
    // The result counts as failed until the account has answered.
    virtual Routine AuthenticateBasedOnLoginState(
        EnumeratorResult<AuthenticationResult> result) = 0;
};

struct IAuthenticationControllerFactory {
    virtual ~IAuthenticationControllerFactory() = default;
    virtual std::shared_ptr<IAuthenticationController> CreateAuthenticationController() = 0;
};

// Stores bare pointers and owns no factory, so what is passed to Register or SetDefault must
// outlive the registry.
class AuthenticationViewFactoryRegistry final : public IAuthenticationViewFactoryRegistry {
public:
    void Register(IAuthenticationViewFactory& factory) override { factories_.push_back(&factory); }
    IAuthenticationViewFactory& First() const;

    // Used if there is no other factory, or if it's preferred.
    void SetDefault(IAuthenticationViewFactory& base) { default_ = &base; }
    void PreferDefault(bool prefers) { prefersDefault_ = prefers; }

private:
    std::vector<IAuthenticationViewFactory*> factories_;
    // Null until SetDefault is called, so PreferDefault(true) alone doesn't provide a factory.
    IAuthenticationViewFactory* default_ = nullptr;
    bool prefersDefault_ = false;
};

// Remembers whether the player has seen the explanation of signing in on this device.
struct PersistedAuthenticationInfo {
    // The key in the player's preferences. If it changes, a flag saved under the old key is no
    // longer read.
    static constexpr const char* name = "AuthenticationInfoViewWasShown";
    static bool InfoViewHasBeenShown() { return KorvanePlayerPrefs::GetBool(name); }
    static void SetInfoViewAsShown() { KorvanePlayerPrefs::SetBool(name, true); }
};

// Holds references to the account, the repository and the registry, so all three must outlive it.
// It refers to the registry and not to a factory picked from it, so it can still see changes made
// there after construction.
class AuthenticationController final : public IAuthenticationController {
public:
    AuthenticationController(IAccount& account, const IExternalAccountRepository& accounts,
                             const AuthenticationViewFactoryRegistry& views)
        : account_(account), accounts_(accounts), views_(views) {}

    Routine AuthenticateBasedOnLoginState(EnumeratorResult<AuthenticationResult> result) override;

private:
    using Result = EnumeratorResult<AuthenticationResult>;
    using Keys = std::vector<std::string>;

    Routine Login(Result result);
    Routine LogInWith(std::shared_ptr<ILoginView> view, Keys keys, Result result);
    Routine Logout(Result result);
    Routine LogOutWith(std::shared_ptr<ILogoutView> view, std::string key, Result result);
    Routine ShowResult(AuthenticationResult result) const;
    void ShowInfoInBackground(const Keys& keys) const;
    Keys ValidAccounts() const;
    std::string LoggedInAccount() const;

    IAccount& account_;
    const IExternalAccountRepository& accounts_;
    const AuthenticationViewFactoryRegistry& views_;
    // Shared, so that a routine with its own copy of the pointer can use the flag even after the
    // controller is gone; LoginFlow drops its controller when Run ends. The const covers the
    // pointer and not the bool, so const methods such as ShowInfoInBackground may change it.
    const std::shared_ptr<bool> isInfoOpen_ = std::make_shared<bool>(false);
};

class AuthenticationControllerFactory final : public IAuthenticationControllerFactory {
public:
    AuthenticationControllerFactory(IAccount& account, const IExternalAccountRepository& accounts,
                                    const AuthenticationViewFactoryRegistry& views)
        : account_(account), accounts_(accounts), views_(views) {}
    // Creates a new controller for each call, so no two of them share an isInfoOpen_ flag. A
    // controller may outlive this factory, but not the objects it refers to.
    std::shared_ptr<IAuthenticationController> CreateAuthenticationController() override {
        return std::make_shared<AuthenticationController>(account_, accounts_, views_);
    }

private:
    IAccount& account_;
    const IExternalAccountRepository& accounts_;
    const AuthenticationViewFactoryRegistry& views_;
};
