#include "MachineSignIn.h"

#include "SigninBrowser.h"
#include "foundation/fibers/fiber_ctrl.h"

#include <pwd.h>
#include <unistd.h>

namespace {
// As the machine greets them, or else the name of their account.
std::string NameOfMachineUser() {
    const passwd* const user = getpwuid(getuid());
    if (!user) return "Player";
    const std::string_view known = user->pw_gecos ? user->pw_gecos : "";
    const std::string_view name = known.substr(0, known.find(','));
    return std::string(name.empty() ? user->pw_name : name);
}

GoogleSignInTask::Failure AsFailure(AuthorizationErrorCode code, const std::string& error) {
    using Code = AuthorizationErrorCode;
    using Status = GoogleSignInStatusCode;
    const Status status =
        code == Code::NONE || code == Code::GENERAL_NETWORK_ERROR ? Status::NetworkError
        : code == Code::TOKEN_INVALID_GRANT                       ? Status::InvalidAccount
                                                                  : Status::Error;
    return {status, error};
}

// However the work ends, nobody waits for ever.
On EndWith(const std::shared_ptr<GoogleSignInTask>& task) {
    task->IsCanceled = true;
    return OnExit([task] { task->IsCompleted = true; });
}
}  // namespace

MachineSignIn::Session::Session(const SigninBrowser& browser, GoogleSigninSetupData data)
    : bridge([&browser](const std::string& address) {
          FiberCtrl::Pool().Run(SigninBrowser::Answer(
              address,
              browser.PlaysAs().value_or(SigninBrowser::Player{NameOfMachineUser()})));
          return true;
      }),
      signin(std::move(data), service) {}

void MachineSignIn::Configure(GoogleSignInConfiguration configuration) {
    session_ = std::make_unique<Session>(
        browser_, GoogleSigninSetupData{.WebClientId = std::move(configuration.WebClientId),
                                        .Scopes = "openid email profile",
                                        .OpenIdUrl = issuer_});
}

// ---------------------------------------------------------------- tasks
IGoogleSignInSdk::Task MachineSignIn::SignIn() {
    const auto task = std::make_shared<GoogleSignInTask>();
    working_.Start(LogIn(task));
    return task;
}

IGoogleSignInSdk::Task MachineSignIn::SignInSilently() {
    const auto task = std::make_shared<GoogleSignInTask>();
    working_.Start(Renew(task));
    return task;
}

Routine MachineSignIn::LogIn(Working task) {
    co_yield EndWith(task);
    const EnumeratorResult<IGoogleSignin::LoginResult> result;
    co_yield session_->signin.Login(result);
    Finish(*task, result);
}

Routine MachineSignIn::Renew(Working task) {
    co_yield EndWith(task);
    const EnumeratorResult<IGoogleSignin::RefreshResult> result;
    co_yield session_->signin.RefreshLogin(result);
    Finish(*task, result.value);
}

void MachineSignIn::Finish(GoogleSignInTask& task, const IGoogleSignin::LoginResult& result) const {
    using Code = AuthorizationErrorCode;
    const Code code = session_->service.GetAuthorizationErrorCode();
    task.IsCanceled =
        code == Code::AUTHORIZATION_ACCESS_DENIED || code == Code::GENERAL_USER_CANCELED_AUTH_FLOW;
    if (task.IsCanceled) return;
    if (!result.Success || !result.GoogleUser || code == Code::TOKEN_INVALID_GRANT) {
        task.Faulted = AsFailure(code, result.Error);
        return;
    }
    const GoogleUser& user = *result.GoogleUser;
    task.Result = GoogleSignInUser{.Email = user.Email,
                                   .UserId = user.Id,
                                   .IdToken = user.AccessToken,
                                   .DisplayName = user.DisplayName,
                                   .GivenName = user.FirstName,
                                   .FamilyName = user.LastName};
}

void MachineSignIn::SignOut() {
    working_.Terminate();
    session_->service.Delete();
}
