#include "UserState.h"

#include "IExternalAccountRepository.h"
#include "IUserNotification.h"
#include "StoredUser.h"
#include "UserEvents.h"
#include "analytics/events/IAnalytics.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/SharedRecords.h"
#include "cloud/requests/UserRecords.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"

namespace UserSynchronization {
static constexpr LogCategory logoutLog{"UserSynchronization"};

// Asks the service before forgetting the user, because the request is signed with the user's
// secret.
Routine UserState::ClearUser(LogoutOptions) {
    if (isCurrentlyLoggingOut_) co_return;
    isCurrentlyLoggingOut_ = true;
    co_yield OnExit([this] { isCurrentlyLoggingOut_ = false; });
    if (state_.HasValidUser()) {
        auto request = requestFactory_.Create(Endpoints::LogoutFromDeviceUser, {},
                                              RequestPriority::Interactive);
        co_yield request.Execute();
    } else {
        Log::Error(logoutLog, "Can not run logout command because there is no cached CloudUser!");
    }
    state_.Clear();
    events_.UserChanged.Raise(nullptr);
}

void GwsUserDeletion::SetPendingUser(const CloudUser& user) {
    storage_.Save(
        {.CloudId = user.CloudId, .ExternalId = user.ExternalId, .AccountType = user.AccountType});
}

std::optional<CloudUser> GwsUserDeletion::GetPendingUser() const {
    CloudUser user = slot_.Exists() ? storage_.Load() : CloudUser();
    return user.CloudId.empty() ? std::nullopt : std::optional(std::move(user));
}

// If the service has refused, it would do so again. After any other error, the pending user is
// kept, and a later synchronisation tries again.
Routine GwsUserDeletion::DeleteUser(CloudUser user, EnumeratorResult<DeleteUserResult> result) {
    auto request = requestFactory_.Create(Endpoints::UserDelete2, {user.CloudId},
                                          RequestPriority::Interactive);
    co_yield request.Execute();
    const CloudResponse& response = request.GetResponse();
    if (response.WasSuccessful() || response.GetReturnCode() == ReturnCode::NotAllowedOperation)
        ClearPendingUser();
    result.value = {response.WasSuccessful(),
                    response.WasSuccessful() ? "" : response.GetErrorInfo()};
}

Routine CloudUserCheckerSynchronizer::SynchronizeAny(EnumeratorResult<std::any>) {
    while (!services_.externalAccounts.AreAllInitialized()) co_yield NextStep;
    const CloudUser* const user = services_.state.GetUser();
    if (!user) co_return;
    if (!services_.externalAccounts.IsAccountTypeSupported(user->AccountType)) {
        services_.analytics.LogEvent(
            ExternalUserDeregisteredDueToUnsupportedEvent(user->AccountType, user->ExternalId));
        co_yield services_.userState.ClearUser({.LogoutEverywhere = false});
        co_yield services_.notification.NotifyUserLogoutFromUnsupportedAccountType();
    } else if (!services_.externalAccounts.IsSessionValid()) {
        // The session has ended without notifying all listeners, for example because the game was
        // closed during a sign-out.
        services_.externalAccounts.AccountLoggedOut.Raise(user->AccountType);
        co_yield services_.userState.ClearUser({});
        while (services_.state.GetUser())
            co_yield NextStep;  // a listener's ClearUser may be running
    }
}
}  // namespace UserSynchronization
