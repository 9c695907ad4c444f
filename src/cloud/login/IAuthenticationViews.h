// The views for signing in and out. To show your own, register a factory for them.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>
#include <vector>

enum class AuthenticationType : std::uint8_t { Login, Logout };

struct AuthenticationResult {
    AuthenticationType Type = AuthenticationType::Login;
    bool Succeeded = false;
    std::string ExternalAccountType;  // "google"; empty when the player chose none
};

// The view may appear when it's created, or only when Initialize or Show is called.
struct IAuthenticationView {
    virtual ~IAuthenticationView() = default;
    Event<> CloseViewClicked;

    virtual bool IsClosed() const = 0;  // true even if something else has closed it
    virtual void Close() = 0;           // a second call does nothing
};

struct ILoginView : IAuthenticationView {
    Event<const std::string&> ExternalAccountTypeLoginClicked;
    Event<> InfoButtonClicked;

    virtual Routine Initialize(std::vector<std::string> validExternalAccounts) = 0;
    virtual void ReadyForInput() {}  // earlier clicks are ignored
    virtual Routine AnimateResult(AuthenticationResult) { co_return; }
};

struct ILogoutView : IAuthenticationView {
    Event<> LogoutClicked;

    virtual Routine Initialize(std::string externalAccountType) = 0;
    virtual void ReadyForInput() {}
    virtual Routine AnimateResult(AuthenticationResult) { co_return; }
};

struct IInfoView : IAuthenticationView {
    virtual Routine Initialize(std::vector<std::string> validExternalAccounts) = 0;
};

// After a successful sign-in, Close must call RestartAfterSignIn::RestartWhenReady. Nothing else
// restarts the game with the player's progress.
struct IAuthenticationResultView : IAuthenticationView {
    virtual Routine Show(AuthenticationResult result) = 0;
};

struct IAuthenticationViewFactory {
    virtual ~IAuthenticationViewFactory() = default;
    virtual std::shared_ptr<ILoginView> CreateLoginView() = 0;
    virtual std::shared_ptr<ILogoutView> CreateLogoutView() = 0;
    virtual std::shared_ptr<IInfoView> CreateInfoView() = 0;
    virtual std::shared_ptr<IAuthenticationResultView> CreateAuthenticationResultView() = 0;
};

struct IAuthenticationViewFactoryRegistry {
    virtual ~IAuthenticationViewFactoryRegistry() = default;
    // The factory must live as long as the program. If another factory was registered earlier, this
    // one is ignored.
    virtual void Register(IAuthenticationViewFactory& factory) = 0;
};
