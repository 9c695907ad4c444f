// The platform's own SDK for signing in, which needs no browser.
#pragma once
#include "foundation/records/members.h"

#include <memory>
#include <optional>
#include <string>

enum class GoogleSignInStatusCode : int {
    SuccessCached = -1,
    Success = 0,
    ApiNotConnected = 1,
    Canceled = 2,
    Interrupted = 3,
    InvalidAccount = 4,
    Timeout = 5,
    DeveloperError = 6,
    InternalError = 7,
    NetworkError = 8,
    Error = 9
};
std::string_view NameOf(GoogleSignInStatusCode code);

struct GoogleSignInConfiguration {
    std::string WebClientId;
    bool RequestEmail = false, RequestIdToken = false, RequestProfile = false;
};

struct GoogleSignInUser {
    std::string Email, UserId, IdToken, DisplayName, GivenName, FamilyName;
};

// The caller must check in every frame whether the SDK has completed the task.
struct GoogleSignInTask {
    struct Failure {
        std::optional<GoogleSignInStatusCode> Status;
        std::string Message;
    };
    bool IsCompleted = false, IsCanceled = false;
    std::optional<Failure> Faulted;
    std::optional<GoogleSignInUser> Result;
};

struct IGoogleSignInSdk {
    using Task = std::shared_ptr<const GoogleSignInTask>;

    virtual ~IGoogleSignInSdk() = default;
    virtual void Configure(GoogleSignInConfiguration configuration) = 0;
    virtual Task SignIn() = 0;
    virtual Task SignInSilently() = 0;  // with the user who was signed in before
    virtual void SignOut() = 0;
    virtual void Disconnect() = 0;  // also withdraws the user's consent
};
