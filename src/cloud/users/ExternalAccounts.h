#pragma once
#include "IExternalAccountRepository.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/records/members.h"

struct IAnalytics;
struct IExternalAnalytics;

// The ways to sign in that are offered. Those that aren't listed are off.
struct ExternalAccountsSynchronizationConfiguration {
    struct AccountTypeConfiguration {
        std::string AccountType;
        bool Enabled = false;

        void Members(MemberList& m) {
            m("AccountType", AccountType);
            m("Enabled", Enabled);
        }
    };
    std::vector<AccountTypeConfiguration> AccountTypeConfigurations;

    void Members(MemberList& m) { m("AccountTypeConfigurations", AccountTypeConfigurations); }
};

// Stores nothing about who is signed in, but asks the accounts each time.
class ExternalAccountRepository : public IExternalAccountRepository,
                                  public IExternalAccountRegistry {
public:
    using Configuration = ExternalAccountsSynchronizationConfiguration;

    ExternalAccountRepository(IAnalytics& analytics, IExternalAnalytics& externalAnalytics,
                              const IConfigGetter<Configuration>& configuration)
        : analytics_(analytics),
          externalAnalytics_(externalAnalytics),
          configuration_(configuration) {}

    void RegisterExternalAccount(IExternalAccount& account) override;

    bool HasValidUser() const override;
    bool IsAccountDetached() const override;
    std::optional<ExternalUser> GetUser() const override;
    std::vector<ExternalUser> GetFriendsUsers() const override;
    bool IsSessionValid() const override;

    Routine PerformLogin(std::string externalAccountType, EnumeratorResult<bool> result) override;
    Routine PerformLogout(LogoutOptions options, EnumeratorResult<bool> result) override;
    Routine PerformSilentLogout(LogoutOptions options, EnumeratorResult<bool> result) override;

    std::optional<std::string> GetLoggedInAccountType() const override;
    bool IsAccountTypeEnabled(std::string_view accountType) const override;
    std::vector<IExternalAccount*> GetRegisteredAccountTypes() const override { return accounts_; }
    bool AreAllInitialized() const override;
    bool IsAccountTypeSupported(std::string_view accountType) const override {
        return Find(accountType) != nullptr;
    }

private:
    using Logout = Routine (IExternalAccount::*)(LogoutOptions, EnumeratorResult<bool>);
    using ReportLogout = void (ExternalAccountRepository::*)(const ExternalUser* user);

    IExternalAccount* Find(std::string_view accountType) const;
    IExternalAccount* Current() const;
    std::string FindSignInProblem(
        std::string_view accountType) const;  // empty if players can sign in with it
    Routine LogOut(Logout how, ReportLogout report, LogoutOptions options,
                   EnumeratorResult<bool> result);

    void ReportUserRegistered(const ExternalUser& user);
    void ReportUserDeregistered(const ExternalUser* user);
    void ReportUserDeregisteredExternally(const ExternalUser* user);

    IAnalytics& analytics_;
    IExternalAnalytics& externalAnalytics_;
    const IConfigGetter<Configuration>& configuration_;
    std::vector<IExternalAccount*> accounts_;
    std::vector<Connection> loggedOut_;
};
