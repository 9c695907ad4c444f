/*
 * Offers the SDK's interface on top of a sign-in page that SigninBrowser shows. Configure must
 * come first, as it creates the session that the other methods use. SignIn and SignInSilently
 * return a task at once, while a routine in working_ does the work and Finish translates its
 * outcome.
 */
#include "MachineSignIn.h"

#include "SigninBrowser.h"

namespace {
GoogleSignInTask::Failure AsFailure(AuthorizationErrorCode code, const std::string& error) {
    using Code = AuthorizationErrorCode;
    using Status = GoogleSignInStatusCode;
    // A failure without a code is treated like a network error, which leaves the player signed in
    // after a refresh. TOKEN_INVALID_GRANT becomes InvalidAccount, which GoogleSignin reports as
    // Revoked.
    const Status status = code == Code::NONE || code == Code::GENERAL_NETWORK_ERROR
                              ? Status::NetworkError
                          : code == Code::TOKEN_INVALID_GRANT ? Status::InvalidAccount
                                                              : Status::Error;
    return {status, error};
}

// Completes the task however the routine ends. Unless Finish is reached, it counts as cancelled.
On CompleteOnExit(const std::shared_ptr<GoogleSignInTask>& task) {
    task->IsCanceled = true;
    // IsCompleted is set last, so whoever polls the task finds its outcome already in place.
    return OnExit([task] { task->IsCompleted = true; });
}
}  // namespace

// The bridge keeps a reference to the browser, which must therefore outlive the session.
MachineSignIn::Session::Session(const SigninBrowser& browser, GoogleSigninSetupData data)
    : bridge([&browser](const std::string& address) { return browser.Play(address); }),
      signin(std::move(data), service) {}

// Each call replaces the session. Only the client id is used; the scopes are fixed, whatever the
// Request flags say.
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
    working_.Start(RefreshLogin(task));
    return task;
}

Routine MachineSignIn::LogIn(RunningTask task) {
    co_yield CompleteOnExit(task);
    const EnumeratorResult<IGoogleSignin::LoginResult> result;
    co_yield session_->signin.Login(result);
    Finish(*task, result);
}

Routine MachineSignIn::RefreshLogin(RunningTask task) {
    co_yield CompleteOnExit(task);
    const EnumeratorResult<IGoogleSignin::RefreshResult> result;
    co_yield session_->signin.RefreshLogin(result);
    // A RefreshResult is also a LoginResult, so Finish serves both. It doesn't read RefreshState.
    Finish(*task, result.value);
}

void MachineSignIn::Finish(GoogleSignInTask& task, const IGoogleSignin::LoginResult& result) const {
    using Code = AuthorizationErrorCode;
    const Code code = session_->service.GetAuthorizationErrorCode();
    // Replaces the provisional true from CompleteOnExit.
    task.IsCanceled =
        code == Code::AUTHORIZATION_ACCESS_DENIED || code == Code::GENERAL_USER_CANCELED_AUTH_FLOW;
    if (task.IsCanceled) return;
    // An invalid grant counts as a failure even if the result claims success.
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
    // Stops a running sign-in first, so it can't carry on after the deletion. Its task then ends
    // as cancelled.
    working_.Terminate();
    session_->service.Delete();
}
