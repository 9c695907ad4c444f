#include "AuthenticationController.h"

#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/Profile.h"
#include "cloud/users/IExternalAccountRepository.h"
#include "foundation/fibers/fiber_ctrl.h"

#include <stdexcept>

namespace {
// Closes the view however the routine ends.
On CloseOnExit(std::shared_ptr<IAuthenticationView> view) {
    return OnExit([view = std::move(view)] { view->Close(); });
}

// The player's clicks since the view was ready for input. There may be several in one frame.
struct Pressed {
    bool hasClosed = false, hasLoggedOut = false;
    std::string account;
};

Routine WaitUntilClosed(std::shared_ptr<IAuthenticationView> view) {
    const auto isClosed = std::make_shared<bool>(false);
    const Connection closes = view->CloseViewClicked.Connect([isClosed] { *isClosed = true; });
    while (!*isClosed && !view->IsClosed()) co_yield NextStep;
}

Routine ShowInfo(std::shared_ptr<IInfoView> view, std::vector<std::string> keys) {
    co_yield CloseOnExit(view);
    co_yield view->Initialize(std::move(keys));
    co_yield WaitUntilClosed(view);
}

Routine ShowInfoOnce(std::shared_ptr<IInfoView> view, std::vector<std::string> keys,
                     std::shared_ptr<bool> isOpen) {
    co_yield OnExit([isOpen] { *isOpen = false; });
    co_yield ShowInfo(std::move(view), std::move(keys));
}
}  // namespace

IAuthenticationViewFactory& AuthenticationViewFactoryRegistry::First() const {
    if (default_ && (prefersDefault_ || factories_.empty())) return *default_;
    if (factories_.empty()) throw std::logic_error("There are no views for signing in");
    return *factories_.front();
}

Routine AuthenticationController::AuthenticateBasedOnLoginState(Result result) {
    return account_.IsUserLoggedIn() ? Logout(result) : Login(result);
}

// ---------------------------------------------------------------- signing in
AuthenticationController::Keys AuthenticationController::ValidAccounts() const {
    Keys keys;
    for (const IExternalAccount* const account : accounts_.GetRegisteredAccountTypes()) {
        const std::string key = account->AccountType();
        if (account_.IsPlatformSupported(key) && account_.IsAccountTypeEnabled(key))
            keys.push_back(key);
    }
    return keys;
}

// If the explanation was cut short, it's shown again the next time.
Routine AuthenticationController::Login(Result result) {
    result.value = {AuthenticationType::Login, false, ""};
    const Keys keys = ValidAccounts();
    if (!PersistedAuthenticationInfo::InfoViewHasBeenShown()) {
        co_yield ShowInfo(views_.First().CreateInfoView(), keys);
        PersistedAuthenticationInfo::SetInfoViewAsShown();
    }
    co_yield LogInWith(views_.First().CreateLoginView(), keys, result);
}

Routine AuthenticationController::LogInWith(std::shared_ptr<ILoginView> view, Keys keys,
                                            Result result) {
    co_yield CloseOnExit(view);
    co_yield view->Initialize(keys);
    Pressed pressed;
    const Connection heard[] = {
        view->ExternalAccountTypeLoginClicked.Connect(
            [&pressed](const std::string& key) { pressed.account = key; }),
        view->CloseViewClicked.Connect([&pressed] { pressed.hasClosed = true; }),
        view->InfoButtonClicked.Connect([this, keys] { ShowInfoInBackground(keys); })};
    view->ReadyForInput();
    while (pressed.account.empty() && !pressed.hasClosed && !view->IsClosed()) co_yield NextStep;
    const std::string key = pressed.account;
    if (key.empty()) co_return;

    const EnumeratorResult<bool> isIn;
    co_yield account_.DoLogin(key, isIn);
    result.value = {AuthenticationType::Login, isIn, key};
    co_yield ShowResult(result);
    co_yield view->AnimateResult(result);
}

// The explanation stays until the player closes it, even if the view below closes first.
void AuthenticationController::ShowInfoInBackground(const Keys& keys) const {
    if (std::exchange(*isInfoOpen_, true)) return;
    FiberCtrl::Pool().Run(ShowInfoOnce(views_.First().CreateInfoView(), keys, isInfoOpen_));
}

Routine AuthenticationController::ShowResult(AuthenticationResult result) const {
    const std::shared_ptr<IAuthenticationResultView> view =
        views_.First().CreateAuthenticationResultView();
    co_yield CloseOnExit(view);
    co_yield view->Show(std::move(result));
    co_yield WaitUntilClosed(view);
}

// ---------------------------------------------------------------- signing out
std::string AuthenticationController::LoggedInAccount() const {
    for (const IExternalAccount* const account : accounts_.GetRegisteredAccountTypes())
        if (account_.IsLoggedInToPlatform(account->AccountType())) return account->AccountType();
    return "";
}

Routine AuthenticationController::Logout(Result result) {
    result.value = {AuthenticationType::Logout, false, ""};
    const std::string key = LoggedInAccount();
    if (!key.empty()) co_yield LogOutWith(views_.First().CreateLogoutView(), key, result);
}

Routine AuthenticationController::LogOutWith(std::shared_ptr<ILogoutView> view, std::string key,
                                             Result result) {
    co_yield CloseOnExit(view);
    co_yield view->Initialize(key);
    Pressed pressed;
    const Connection heard[] = {
        view->LogoutClicked.Connect([&pressed] { pressed.hasLoggedOut = true; }),
        view->CloseViewClicked.Connect([&pressed] { pressed.hasClosed = true; })};
    view->ReadyForInput();
    // The session may have ended elsewhere.
    while (!pressed.hasLoggedOut && !pressed.hasClosed && !view->IsClosed() &&
           LoggedInAccount() == key)
        co_yield NextStep;
    if (!pressed.hasLoggedOut) co_return;

    const EnumeratorResult<bool> isOut;
    co_yield account_.DoLogout(isOut, {});
    result.value = {AuthenticationType::Logout, isOut, key};
    if (isOut) co_yield account_.SynchronizeProfile({});
    co_yield ShowResult(result);
    co_yield view->AnimateResult(result);
}
