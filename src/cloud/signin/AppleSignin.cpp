#include "AppleSignin.h"

#include "diagnostics/log/KorvaneLogger.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/base64.h"

namespace {
constexpr const char* appleLogin = "AppleLogin";

void LogSignin(std::string text) {
    KorvaneLogger::Log::Info(appleLogin, [&] { return text; });
}

AppleUser AsAppleUser(const AppleCredential& credential) {
    AppleUser user{.UserId = credential.UserId};
    if (!credential.AppleId) return user;
    user.Email = credential.AppleId->Email;
    user.IdToken = ToBase64(credential.AppleId->IdentityToken);
    if (const auto& name = credential.AppleId->FullName) {
        user.DisplayName = name->Long;
        user.FirstName = name->Short;
    }
    return user;
}
}  // namespace

void AppleUserStorage::SetAppleUser(std::optional<AppleUser> user) {
    state_.AppleUser = std::move(user);
    slot_.Save(state_);
}

void AppleUserStorage::SetCredentialValidity(bool valid) {
    state_.HasValidCredentials = valid;
    slot_.Save(state_);
}

// ---------------------------------------------------------------- are the credentials valid?
CredentialsMonitor::CredentialsMonitor(IAppleAuthManager& manager, AppleUserStorage& storage,
                                       IApplicationLifeCycleEvents& lifeCycle)
    : manager_(manager),
      storage_(storage),
      returned_(lifeCycle.ApplicationWillEnterForeground.Connect([this] {
          if (const auto& user = storage_.GetAppleUser())
              fiber_.Start(UpdateCredentials(user->UserId));
      })) {}

void CredentialsMonitor::StartMonitoring() {
    manager_.SetCredentialsRevokedCallback(
        [this](const std::string& message) { OnRevoked(message); });
}

// The answer is shared, because it may arrive after this routine has ended.
Routine CredentialsMonitor::UpdateCredentials(std::string userId) {
    struct Answer {
        bool isThere = false;
        std::optional<AppleCredentialState> state;
        std::string error;
    };
    LogSignin("Updating credentials");
    const auto answer = std::make_shared<Answer>();
    manager_.GetCredentialState(
        userId, [answer](AppleCredentialState state) { *answer = {true, state, ""}; },
        [answer](const std::string& error) { *answer = {true, {}, error}; });
    while (!answer->isThere) co_yield NextStep;
    if (!answer->state) co_return LogSignin("Credential update failed: " + answer->error);
    LogSignin("Credential update completed");
    storage_.SetCredentialValidity(answer->state == AppleCredentialState::Authorized);
}

void CredentialsMonitor::OnRevoked(const std::string& message) {
    KorvaneLogger::Log::Warning(appleLogin, [&] {
        return "Apple credentials revoked. Running logout. Message: " + message;
    });
    storage_.SetAppleUser({});
    storage_.SetCredentialValidity(false);
    LogSignin("Apple user automatically signed out due to credentials revoking.");
    AccountLoggedOut.Raise();
}

// ---------------------------------------------------------------- signing in and out
QuillanAppleSignin::QuillanAppleSignin(IAppleAuthManager& manager, AppleUserStorage& storage,
                                       CredentialsMonitor& monitor)
    : manager_(manager), storage_(storage), monitor_(monitor) {
    updating_.Start(KeepUpdating());
}

Routine QuillanAppleSignin::KeepUpdating() {
    while (true) {
        manager_.Update();
        co_yield NextStep;
    }
}

// Ignores revocations during the sign-in, because they belong to an older one.
Routine QuillanAppleSignin::Login(EnumeratorResult<LoginResult> result) {
    monitor_.StopMonitoring();
    co_yield OnExit([monitor = &monitor_] { monitor->StartMonitoring(); });
    LogSignin("Running login on AppleAuthManager");
    const auto answer = std::make_shared<LoginResult>();
    manager_.LoginWithAppleId(
        {.IncludeFullName = true, .IncludeEmail = true},
        [answer](const AppleCredential& credential) {
            LogSignin("Login success");
            answer->appleUser = AsAppleUser(credential);
        },
        [answer](const std::string& error) {
            LogSignin("Login failed");
            answer->error = error;
        });
    while (!answer->appleUser && !answer->error) co_yield NextStep;
    result.value = *answer;
    if (answer->error) co_return;
    storage_.SetAppleUser(answer->appleUser);
    co_yield monitor_.UpdateCredentials(answer->appleUser->UserId);
}

Routine QuillanAppleSignin::Logout(EnumeratorResult<bool> result) {
    storage_.SetAppleUser({});
    storage_.SetCredentialValidity(false);
    result.value = true;
    co_return;
}
