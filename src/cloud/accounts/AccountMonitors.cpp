#include "AccountMonitors.h"

#include "AccountHooks.h"
#include "AccountLog.h"
#include "IAccount.h"
#include "IProfileAccess.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/requests/ICloudRequestRunner.h"
#include "cloud/requests/UserRecords.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "cloud/users/IExternalAccountRepository.h"
#include "cloud/users/IUserCache.h"
#include "cloud/users/IUserRegistrator.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/errors.h"
#include "persistence/store/KorvanePlayerPrefs.h"

// ---------------------------------------------------------------- external session has ended
NativeLogoutMonitor::NativeLogoutMonitor(Services needs)
    : services_(needs),
      loggedOut_(needs.externalAccounts.AccountLoggedOut.Connect(
          [this](const std::string& type) { fiber_.Start(OnAccountLoggedOut(type)); })) {}

// Looks up the cached user of the service, because the external account may already have cleared
// its own user when this event is raised.
Routine NativeLogoutMonitor::OnAccountLoggedOut(std::string accountType) {
    const CloudUser* const user = services_.users.GetUser();
    if (!user || user->AccountType != accountType) co_return;
    Log::Info(accountLog, "Account of type {0} was logged out, logging out from device.",
              accountType);
    co_yield services_.userState.ClearUser({});
    services_.profiles.ClearCache();
    services_.account.LoggedOut.Raise();
    services_.notification.NotifyUserLoggedOutNatively(accountType);
}

// ---------------------------------------------------------------- service refuses the account
// Empty if nobody is signed in.
static std::string AccountTypeOf(const IAccount& account) {
    if (const CloudUser* const user = account.GetCloudUser()) return user->AccountType;
    const std::optional<ExternalUser> external = account.GetExternalUser();
    return external ? external->AccountType : "";
}

UserExpirationMonitor::UserExpirationMonitor(IUserEvents& userEvents, IAccount& account,
                                             ILogoutNotification& notification)
    : account_(account),
      notification_(notification),
      expired_(userEvents.UserExpired.Connect([this](const CloudUser* user) {
          refreshUserFiber_.Start(LogOut(user ? user->AccountType : AccountTypeOf(account_)));
      })) {}

Routine UserExpirationMonitor::LogOut(std::string accountType) {
    const EnumeratorResult<bool> result;
    co_yield account_.DoLogout(result, {.SilentLogout = true, .LogoutEverywhere = false});
    if (result) notification_.NotifyUserLoggedOutNatively(accountType);
}

GwsAuthenticationFailedMonitor::GwsAuthenticationFailedMonitor(ICloudRequestRunner& requests,
                                                               IAccount& account,
                                                               ILogoutNotification& notification)
    : headersReceived_(requests.OnHeadersReceived.Connect(
          [account = &account, notification = &notification](const ResponseInfo& info) {
              if (info.Response.GetReturnCode() != ReturnCode::AuthenticationFailed) return;
              const CloudUser* const user = account->GetCloudUser();
              const bool isGone = user && info.Response.GetErrorInfo() == accountDeletedError;
              FiberCtrl::Pool().Run(LogOut(
                  account, notification,
                  isGone ? DeletedPlayer{user->ExternalId, user->CloudId} : DeletedPlayer()));
          })) {}

// Several responses in a row may refuse the account, so the player may already be signed out.
Routine GwsAuthenticationFailedMonitor::LogOut(IAccount* account, ILogoutNotification* notification,
                                               DeletedPlayer leaver) {
    const std::string accountType = AccountTypeOf(*account);
    if (account->HasValidCloudUser() || account->HasValidExternalUser())
        co_yield account->DoLogout({}, {.SilentLogout = true,
                                        .LogoutEverywhere = false,
                                        .ForceLogoutFromDetachedAccount = true});
    if (!leaver.cloudId.empty()) KorvanePlayerPrefs::DeletePlayerData(leaver);
    notification->NotifyUserLoggedOutFromGws(accountType);
}

// ---------------------------------------------------------------- detached accounts
PartialDetachedAccountLoginMonitor::PartialDetachedAccountLoginMonitor(
    IApplicationLifeCycleEvents& lifeCycle, const IAccount& account,
    IExternalAccountRepository& externalAccounts, IAnalytics& analytics)
    : account_(account),
      externalAccounts_(externalAccounts),
      analytics_(analytics),
      booted_(lifeCycle.BootCompleted.Connect([this] { CheckLogin(); })) {}

void PartialDetachedAccountLoginMonitor::CheckLogin() {
    if (!externalAccounts_.IsAccountDetached() || account_.IsUserLoggedIn()) return;
    const auto user = account_.GetExternalUser();
    using Data = OptionalParam<std::string>;
    analytics_.LogEvent(ClientErrorEvent(
        "PartialDetachedAccountLogin", CallStack(), nullptr,
        {user ? Data(user->AccountType) : Data(), user ? Data(user->Id) : Data()}));
    FiberCtrl::Pool().Run(externalAccounts_.PerformLogout({}, {}), StepOnce::Yes);
}

static void RefreshSynchronisation(const IExternalAccountRepository& externalAccounts,
                                   ICloudSynchronizer& cloudSynchronizer) {
    cloudSynchronizer.ToggleSynchronizationForUserAuthenticatedSynchronisers(
        !externalAccounts.IsAccountDetached());
}

DetachedAccountMonitor::DetachedAccountMonitor(IAccount& account,
                                               const IExternalAccountRepository& externalAccounts,
                                               ICloudSynchronizer& cloudSynchronizer)
    : loggedIn_(account.LoggedIn.Connect([&externalAccounts, &cloudSynchronizer] {
          RefreshSynchronisation(externalAccounts, cloudSynchronizer);
      })) {
    RefreshSynchronisation(externalAccounts, cloudSynchronizer);
}
