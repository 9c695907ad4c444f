#include "analytics/events/IExternalAnalytics.h"
#include "analytics/events/RecordingAnalytics.h"
#include "cloud/users/ExternalAccounts.h"
#include "cloud/users/UserEvents.h"
#include "cloud/users/UserRegistrator.h"
#include "foundation/fibers/fiber.h"
#include "foundation/log/recorded_log.h"

#include <gtest/gtest.h>

namespace {
struct Pass : IExternalAccount {
    explicit Pass(std::string type) : type(std::move(type)) {}
    std::string AccountType() const override { return type; }
    bool IsAccountSupportedOnPlatform() const override { return isSupported; }
    bool HasValidUser() const override { return isSignedIn; }
    bool IsInitialized() const override { return true; }
    bool IsSessionValid() const override { return isSignedIn; }
    std::optional<ExternalUser> GetUser() const override {
        return isSignedIn ? std::optional(ExternalUser{.Id = "7", .AccountType = type})
                          : std::nullopt;
    }
    std::vector<ExternalUser> GetFriendsUsers() const override { return {}; }
    Routine DoLogin(EnumeratorResult<bool> result) override {
        result.value = isSignedIn = true;
        co_return;
    }
    Routine DoLogout(LogoutOptions, EnumeratorResult<bool> result) override {
        isSignedIn = false;
        result.value = true;
        co_return;
    }
    Routine DoSilentLogout(LogoutOptions options, EnumeratorResult<bool> result) override {
        return DoLogout(std::move(options), result);
    }
    const std::string type;
    bool isSignedIn = false, isSupported = true;
};
struct DetachedPass : Pass, IDetachedAccount {
    using Pass::Pass;
};

struct ExternalAccounts : testing::Test,
                          IExternalAnalytics,
                          IConfigGetter<ExternalAccountsSynchronizationConfiguration> {
    void RegisterListener(IExternalAnalyticsListener&) override {}
    void Track(std::string_view name, const ExternalValue& value) override {
        told = std::string(name) + " " + ToText(value);
    }
    std::shared_ptr<const ExternalAccountsSynchronizationConfiguration> Get() const override {
        return std::make_shared<ExternalAccountsSynchronizationConfiguration>(configuration);
    }
    static bool Run(Routine routine, const EnumeratorResult<bool>& result) {
        Fiber(std::move(routine), FiberBucket::Manual).StepUntilTerminated();
        return result;
    }
    bool LogIn(const std::string& type) {
        const EnumeratorResult<bool> result;
        return Run(accounts.PerformLogin(type, result), result);
    }

    ExternalAccountsSynchronizationConfiguration configuration{
        {{"google", true}, {"google", false}, {"home", true}, {"old", true}}};
    RecordingAnalytics analytics{AddUserEvents};
    std::string told;
    ExternalAccountRepository accounts{analytics, *this, *this};
    Pass google{"google"}, old{"old"}, closed{"closed"};
    DetachedPass home{"home"};
};
}  // namespace

TEST_F(ExternalAccounts, AreOfferedByTheConfiguration) {
    RecordedLog log;
    EXPECT_FALSE(LogIn("google"));
    EXPECT_NE(log.Take().find("No external account types registered!"), std::string::npos);
    for (Pass* const each : {static_cast<Pass*>(&home), &old, &closed, &google})
        accounts.RegisterExternalAccount(*each);
    EXPECT_THROW(accounts.RegisterExternalAccount(google), std::logic_error);
    old.isSupported = false;
    const struct {
        const char *type, *why;
    } cases[] = {{"nobody", "not registered!"},
                 {"old", "not supported!"},
                 {"closed", "is disabled from live-ops configuration!"}};
    for (const auto& [type, why] : cases) {
        EXPECT_FALSE(LogIn(type));
        EXPECT_NE(log.Take().find(why), std::string::npos) << type;
    }
    EXPECT_TRUE(LogIn("google"));
    EXPECT_EQ(analytics.Text(), "externalUserRegistered AccountType=google\n");
    EXPECT_EQ(told, "user_registered google");
}

TEST_F(ExternalAccounts, TheFirstWhoIsSignedInCounts) {
    for (Pass* const each : {static_cast<Pass*>(&home), &google, &old})
        accounts.RegisterExternalAccount(*each);
    EXPECT_EQ(accounts.GetLoggedInAccountType(), std::nullopt);
    home.isSignedIn = old.isSignedIn = true;
    EXPECT_EQ(accounts.GetLoggedInAccountType(), "old");
    google.isSignedIn = true;
    EXPECT_EQ(accounts.GetLoggedInAccountType(), "google");
    EXPECT_FALSE(accounts.IsAccountDetached());

    const EnumeratorResult<bool> result;
    EXPECT_TRUE(Run(accounts.PerformLogout({}, result), result));
    EXPECT_TRUE(
        Run(accounts.PerformSilentLogout({.LogoutFromAccountType = "old"}, result), result));
    EXPECT_TRUE(Run(accounts.PerformLogout({.LogoutFromAccountType = "old"}, result), result));
    EXPECT_FALSE(Run(accounts.PerformLogout({.LogoutFromAccountType = "nobody"}, result), result));
    const std::string events = analytics.Text();
    EXPECT_TRUE(
        events.starts_with("externalUserDeregistered AccountType=google\n"
                           "externalUserDeregisteredExternally AccountType=old\n"
                           "clientError errorName=ExternalUserLogoutNoUser"))
        << events;
    EXPECT_TRUE(accounts.IsAccountDetached());

    std::string out;
    const Connection loggedOut =
        accounts.AccountLoggedOut.Connect([&](const std::string& type) { out = type; });
    old.AccountLoggedOut.Raise();
    EXPECT_EQ(out, "old");
}

TEST(UserHash, NeverChanges) {
    const UserInformationDTO user{.AccessToken = "token",
                                  .ExternalId = "id",
                                  .FriendIds = {{"a", "b"}},
                                  .DisplayName = "Odile"};
    EXPECT_EQ(UserSynchronization::UserRegistrator::BuildHash(user),
              "a6f05e86fe1483949e7ce6232f1f7b2b31f9eefa");
}
