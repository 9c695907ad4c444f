/*
 * Answers the calls of an Apple sign-in by running OAuthSignin and translating its results into
 * credentials and credential states. Sign-ins and checks run on separate fibers but share one
 * session, which is created on first use. Their results aren't passed to the caller directly: they
 * wait in a queue until Update calls them. So the owner must keep calling Update, or no request
 * gets an answer.
 */
#include "PassAppleAuthManager.h"

PassAppleAuthManager::PassAppleAuthManager(BrowserBridge::OpenPage openPage,
                                           GoogleSigninSetupData data, const std::string& secret)
    : openPage_(std::move(openPage)),
      data_(std::move(data)),
      slot_("AppleSynchronization", "Session", secret) {}

IGoogleSignin& PassAppleAuthManager::Signin() {
    if (!session_) session_ = std::make_unique<Session>(openPage_, data_, stored_);
    return session_->signin;
}

void PassAppleAuthManager::Update() {
    // Empties the queue before calling anything. An answer may start another request, which adds
    // to the queue, and that would break a loop over the member itself. New answers wait for the
    // next Update.
    for (const auto& answer : std::exchange(callbacks_, {})) answer();
}

// ---------------------------------------------------------------- signing in
void PassAppleAuthManager::LoginWithAppleId(AppleLoginOptions,
                                            std::function<void(const AppleCredential&)> onSuccess,
                                            OnError onError) {
    loggingIn_.Start(LogIn(std::move(onSuccess), std::move(onError)));
}

// Calls one of the two functions however this ends, even if another sign-in replaces it.
Routine PassAppleAuthManager::LogIn(std::function<void(const AppleCredential&)> onSuccess,
                                    OnError onError) {
    const EnumeratorResult<IGoogleSignin::LoginResult> result;
    // Must be set up before Login starts, or a sign-in that is replaced halfway would leave the
    // caller without an answer. The copies of the result share one value, so this function sees
    // what Login has written.
    co_yield OnExit([this, result, onSuccess, onError] {
        const IGoogleSignin::LoginResult& login = result.value;
        // A success without a user counts as a failure, because the credential is made from the
        // user's data.
        if (!login.Success || !login.GoogleUser)
            return AnswerLater([onError, error = login.Error] { onError(error); });
        const GoogleUser& user = *login.GoogleUser;
        const AppleFullName name{user.DisplayName, user.FirstName};
        const AppleCredential credential{user.Id, AppleIdData{user.Email, user.AccessToken, name}};
        // Copies what it needs, because the routine has ended by the time Update calls this.
        AnswerLater([onSuccess, credential] { onSuccess(credential); });
    });
    co_yield Signin().Login(result);
}

// ---------------------------------------------------------------- checking the session
void PassAppleAuthManager::GetCredentialState(const std::string&,
                                              std::function<void(AppleCredentialState)> onSuccess,
                                              OnError onError) {
    // The user's id isn't used, because there is one stored session to check.
    checking_.Start(Check(std::move(onSuccess), std::move(onError)));
}

Routine PassAppleAuthManager::Check(std::function<void(AppleCredentialState)> onSuccess,
                                    OnError onError) {
    const EnumeratorResult<IGoogleSignin::RefreshResult> result;
    co_yield OnExit([this, result, onSuccess, onError] {
        using enum IGoogleSignin::RefreshResult::State;
        const auto state = result.value.RefreshState;
        // Without a stored token response, RefreshLogin also returns Unknown, so such a player
        // gets onError and not Revoked.
        if (state == Unknown)
            return AnswerLater([onError, error = result.value.Error] { onError(error); });
        const bool isRevoked = state == Revoked;
        AnswerLater([onSuccess, isRevoked] {
            onSuccess(isRevoked ? AppleCredentialState::Revoked : AppleCredentialState::Authorized);
        });
        // Queued second, so the caller learns the state before the general callback runs.
        if (isRevoked)
            AnswerLater([this] {
                // Tested when the answer is called, because the callback may have been replaced
                // since it was queued.
                if (onRevoked_) onRevoked_("The player has withdrawn their consent");
            });
    });
    co_yield Signin().RefreshLogin(result);
}
