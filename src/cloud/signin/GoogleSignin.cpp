/*
 * Turns the SDK's tasks into results that the rest of the game understands, in two layers.
 * GoogleSigninService starts a task, waits for it frame by frame and copies its outcome into a
 * plain struct. GoogleSignin logs that outcome and translates it into a success, an error text
 * and, for a refresh, a state. That state matters most to callers, because Revoked signs the
 * player out while Unknown leaves the session alone. NullSignin gives the same kinds of results
 * without any SDK.
 */
#include "GoogleSignin.h"

#include "SigninLog.h"

#include <algorithm>

namespace {
using Status = GoogleSignInStatusCode;

// The id token goes into AccessToken. PictureUrl stays empty here, as the SDK's user has no such
// member.
GoogleUser GetGoogleUser(const GoogleSignInUser& user) {
    return {.DisplayName = user.DisplayName,
            .FirstName = user.GivenName,
            .LastName = user.FamilyName,
            .Id = user.UserId,
            .Email = user.Email,
            .AccessToken = user.IdToken};
}

// The task is taken by value, so this routine shares its ownership for as long as it is suspended.
Routine WaitUntilCompleted(IGoogleSignInSdk::Task task) {
    while (!task->IsCompleted) co_yield NextStep;
}

void LogStatus(std::string_view status, const std::string& message) {
    Log::Info(googleSigninLog, "Login Error - StatusCode: \"{0}\" Message:\"{1}\"", status,
              message);
}

void LogUnexpected(const std::string& message) {
    Log::Info(googleSigninLog, "Login Error - Got Unexpected Exception:{0}", message);
}
}  // namespace

std::string_view NameOf(GoogleSignInStatusCode code) {
    constexpr std::string_view names[] = {"SuccessCached", "Success",        "ApiNotConnected",
                                          "Canceled",      "Interrupted",    "InvalidAccount",
                                          "Timeout",       "DeveloperError", "InternalError",
                                          "NetworkError",  "Error"};
    // The codes start at -1, so the index is the code plus one: Timeout is 5 and finds names[6]. A
    // code outside the enum is clamped to the nearest end, so 42 becomes index 10, "Error". The
    // names must stay in the order of the enum.
    return names[std::clamp(int(code) + 1, 0, int(std::size(names)) - 1)];
}

// ---------------------------------------------------------------- the platform's part
Routine GoogleSigninService::Login(EnumeratorResult<GoogleSigninServices::LoginResult> result) {
    const IGoogleSignInSdk::Task task = sdk_.SignIn();
    co_yield WaitUntilCompleted(task);
    result.value = {.Cancelled = task->IsCanceled, .Faulted = task->Faulted.has_value()};
    // A user is passed on only if the task neither failed nor was cancelled.
    if (!task->Faulted && !task->IsCanceled) result.value.Result = task->Result;
    if (!task->Faulted) co_return;
    // These names refer into the task, which the local pointer keeps alive until the routine ends.
    const auto& [status, message] = *task->Faulted;
    // A failure without a status gets the name "Unknown", which GoogleSignin::Login compares
    // against to choose its log line.
    result.value.ErrorStatus = status ? NameOf(*status) : "Unknown";
    result.value.ErrorMessage = message;
}

// A cancelled refresh has no user, so it counts as a failure without a message.
Routine GoogleSigninService::Refresh(EnumeratorResult<GoogleSigninServices::RefreshResult> result) {
    const IGoogleSignInSdk::Task task = sdk_.SignInSilently();
    co_yield WaitUntilCompleted(task);
    const GoogleSignInTask::Failure failure = task->Faulted.value_or(GoogleSignInTask::Failure());
    // A task without a user counts as faulted even if the SDK reported no error.
    // GoogleSignin::RefreshLogin relies on this when it reads the user.
    result.value = {.Faulted = task->Faulted || !task->Result,
                    .Result = task->Result,
                    .ErrorStatus = failure.Status,
                    .ErrorMessage = failure.Message};
}

// ---------------------------------------------------------------- signing in and out
GoogleSignin::GoogleSignin(const GoogleSigninSetupData& data, IGoogleSigninService& service)
    : service_(service) {
    // Done in the constructor, so the service has its configuration before the first login or
    // refresh. The id token must be requested, since it becomes the user's AccessToken.
    service_.SetConfiguration({.WebClientId = data.WebClientId,
                               .RequestEmail = true,
                               .RequestIdToken = true,
                               .RequestProfile = true});
}

Routine GoogleSignin::Login(EnumeratorResult<LoginResult> result) {
    Log::Info(googleSigninLog, "Login started...");
    const EnumeratorResult<GoogleSigninServices::LoginResult> login;
    co_yield service_.Login(login);
    // Bound by position, so the names must follow the order of the members in LoginResult.
    const auto& [isCancelled, hasFaulted, user, status, message] = login.value;
    if (isCancelled) {
        result.value = {{false, "cancelled"}, {}};
        Log::Info(googleSigninLog, "Login Cancelled by user");
    } else if (hasFaulted || !user) {
        // If the user is merely missing, without a fault, both status and message are empty, and
        // so is the error in the result.
        status == "Unknown" ? LogUnexpected(message) : LogStatus(status, message);
        result.value = {{false, message}, {}};
    } else {
        Log::Info(googleSigninLog, "Login success");
        result.value = {{true, ""}, GetGoogleUser(*user)};
    }
}

Routine GoogleSignin::Logout(LogoutOptions options, EnumeratorResult<LogoutResult> result) {
    // Signing out everywhere also withdraws the consent. The local sign-out follows in both cases.
    if (options.LogoutEverywhere) service_.Disconnect();
    service_.Logout();
    // Neither call reports an outcome, so logging out counts as a success.
    result.value = {{true, ""}};
    co_return;
}

// ---------------------------------------------------------------- renewing the session
// Turns the SDK's error into a result. Its state is Revoked if the player has withdrawn their
// consent.
static IGoogleSignin::RefreshResult MakeFailedRefreshResult(const std::optional<Status>& status,
                                                            const std::string& message) {
    using enum IGoogleSignin::RefreshResult::State;
    // Unless a case says otherwise the state is Unknown, so an error keeps the player signed in.
    const auto failed = [](std::string error, IGoogleSignin::RefreshResult::State state = Unknown) {
        return IGoogleSignin::RefreshResult{{{false, std::move(error)}, {}}, state};
    };
    // A cancelled refresh also ends here, with an empty message.
    if (!status) return LogUnexpected(message), failed(message);
    // For example, Timeout with the message "no reply" gives "Timeout no reply".
    const std::string both = std::string(NameOf(*status)) + " " + message;
    switch (*status) {
        case Status::NetworkError:
        case Status::Timeout:
            Log::Info(googleSigninLog, "Login Error - Network error");
            return failed(both);
        case Status::InvalidAccount:
            Log::Info(googleSigninLog, "Login Error - Invalid Account");
            // The only case that yields Revoked, upon which GoogleExternalAccount signs the player
            // out. The SDK's message is replaced by a fixed error.
            return failed("invalid_grant", Revoked);
        case Status::Error: LogStatus(NameOf(*status), message); return failed(both);
        // The remaining statuses are neither logged here nor described in the result.
        default: return failed("");
    }
}

Routine GoogleSignin::RefreshLogin(EnumeratorResult<RefreshResult> result) {
    const EnumeratorResult<GoogleSigninServices::RefreshResult> refreshed;
    co_yield service_.Refresh(refreshed);
    const auto& [hasFaulted, user, status, message] = refreshed.value;
    // The user may be read without a check because the service sets Faulted whenever there is
    // none.
    result.value = hasFaulted ? MakeFailedRefreshResult(status, message)
                              : RefreshResult{{{true, ""}, GetGoogleUser(*user)},
                                              RefreshResult::State::Refreshed};
}

// ---------------------------------------------------------------- no way to sign in
static const GoogleSynchronization::Result notSupported{false, "Not supported on this platform"};

// Nothing is awaited in these three methods; the co_return is what makes each of them a routine.
Routine NullSignin::Login(EnumeratorResult<LoginResult> result) {
    result.value = {notSupported, {}};
    co_return;
}
Routine NullSignin::Logout(LogoutOptions, EnumeratorResult<LogoutResult> result) {
    result.value = {notSupported};
    co_return;
}
Routine NullSignin::RefreshLogin(EnumeratorResult<RefreshResult> result) {
    // Unknown rather than Revoked, so a refresh here never signs out a stored user.
    result.value = {{notSupported, {}}, RefreshResult::State::Unknown};
    co_return;
}
