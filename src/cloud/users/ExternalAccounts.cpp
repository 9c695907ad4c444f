#include "ExternalAccounts.h"

#include "UserEvents.h"
#include "analytics/events/IAnalytics.h"
#include "analytics/events/IExternalAnalytics.h"
#include "foundation/log/log.h"
#include "foundation/text/errors.h"

#include <algorithm>
#include <stdexcept>

static constexpr LogCategory externalAccounts{"ExternalAccountsSynchronization"};

// ---------------------------------------------------------------- registered accounts
void ExternalAccountRepository::RegisterExternalAccount(IExternalAccount& account) {
    const std::string type = account.AccountType();
    if (Find(type))
        throw std::logic_error(Format("External account type of {0} already registered!", type));
    accounts_.push_back(&account);
    loggedOut_.push_back(
        account.AccountLoggedOut.Connect([this, type] { AccountLoggedOut.Raise(type); }));
}

IExternalAccount* ExternalAccountRepository::Find(std::string_view accountType) const {
    const auto found = std::ranges::find(accounts_, accountType, &IExternalAccount::AccountType);
    return found == accounts_.end() ? nullptr : *found;
}

bool ExternalAccountRepository::AreAllInitialized() const {
    return std::ranges::all_of(accounts_, &IExternalAccount::IsInitialized);
}

bool ExternalAccountRepository::IsAccountTypeEnabled(std::string_view accountType) const {
    const auto configuration = configuration_.Get();
    const auto& all = configuration->AccountTypeConfigurations;
    const auto found =
        std::ranges::find(all, accountType, &Configuration::AccountTypeConfiguration::AccountType);
    return found != all.end() && found->Enabled;
}

// ---------------------------------------------------------------- who is signed in
IExternalAccount* ExternalAccountRepository::Current() const {
    IExternalAccount* detached = nullptr;
    for (IExternalAccount* const account : accounts_) {
        if (!account->IsSessionValid() || !account->IsAccountSupportedOnPlatform()) continue;
        if (!dynamic_cast<IDetachedAccount*>(account)) return account;
        if (!detached) detached = account;
    }
    return detached;
}

bool ExternalAccountRepository::HasValidUser() const {
    const IExternalAccount* const current = Current();
    return current && current->HasValidUser();
}
bool ExternalAccountRepository::IsAccountDetached() const {
    return dynamic_cast<IDetachedAccount*>(Current()) != nullptr;
}
std::optional<ExternalUser> ExternalAccountRepository::GetUser() const {
    const IExternalAccount* const current = Current();
    return current ? current->GetUser() : std::nullopt;
}
std::vector<ExternalUser> ExternalAccountRepository::GetFriendsUsers() const {
    const IExternalAccount* const current = Current();
    return current ? current->GetFriendsUsers() : std::vector<ExternalUser>();
}
bool ExternalAccountRepository::IsSessionValid() const { return Current() != nullptr; }
std::optional<std::string> ExternalAccountRepository::GetLoggedInAccountType() const {
    const IExternalAccount* const current = Current();
    return current ? std::optional(current->AccountType()) : std::nullopt;
}

// ---------------------------------------------------------------- signing in and out
std::string ExternalAccountRepository::FindSignInProblem(std::string_view accountType) const {
    if (accounts_.empty()) return "No external account types registered!";
    const IExternalAccount* const account = Find(accountType);
    const char* const why = !account                                   ? "not registered!"
                            : !account->IsAccountSupportedOnPlatform() ? "not supported!"
                            : !IsAccountTypeEnabled(accountType)
                                ? "is disabled from live-ops configuration!"
                                : nullptr;
    return why ? Format("External account type of {0} {1}", accountType, why) : "";
}

Routine ExternalAccountRepository::PerformLogin(std::string externalAccountType,
                                                EnumeratorResult<bool> result) {
    if (const std::string why = FindSignInProblem(externalAccountType); !why.empty())
        co_return Log::Error(externalAccounts, "{0}", why);
    IExternalAccount* const account = Find(externalAccountType);
    co_yield account->DoLogin(result);
    if (const auto user = account->GetUser(); result && user) ReportUserRegistered(*user);
}

Routine ExternalAccountRepository::PerformLogout(LogoutOptions options,
                                                 EnumeratorResult<bool> result) {
    return LogOut(&IExternalAccount::DoLogout, &ExternalAccountRepository::ReportUserDeregistered,
                  std::move(options), result);
}

Routine ExternalAccountRepository::PerformSilentLogout(LogoutOptions options,
                                                       EnumeratorResult<bool> result) {
    return LogOut(&IExternalAccount::DoSilentLogout,
                  &ExternalAccountRepository::ReportUserDeregisteredExternally, std::move(options),
                  result);
}

Routine ExternalAccountRepository::LogOut(Logout how, ReportLogout report, LogoutOptions options,
                                          EnumeratorResult<bool> result) {
    IExternalAccount* const account =
        options.LogoutFromAccountType ? Find(*options.LogoutFromAccountType) : Current();
    result.value = false;
    if (!account) co_return;
    const std::optional<ExternalUser> user = account->GetUser();
    co_yield (account->*how)(std::move(options), result);
    if (result) (this->*report)(user ? &*user : nullptr);
}

// ---------------------------------------------------------------- analytics
void ExternalAccountRepository::ReportUserRegistered(const ExternalUser& user) {
    analytics_.LogEvent(ExternalUserRegisteredEvent(user.AccountType));
    externalAnalytics_.Track("user_registered", {user.AccountType});
}

void ExternalAccountRepository::ReportUserDeregistered(const ExternalUser* user) {
    if (user)
        analytics_.LogEvent(ExternalUserDeregisteredEvent(user->AccountType));
    else
        analytics_.LogEvent(ClientErrorEvent("ExternalUserLogoutNoUser", CallStack()));
}

void ExternalAccountRepository::ReportUserDeregisteredExternally(const ExternalUser* user) {
    if (user)
        analytics_.LogEvent(ExternalUserDeregisteredExternallyEvent(user->AccountType));
    else
        analytics_.LogEvent(ClientErrorEvent("ExternalUserLogoutExternallyNoUser", CallStack()));
}
