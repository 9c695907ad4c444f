#include "analytics/events/RecordingAnalytics.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/faked_service.h"
#include "cloud/sync/NoSynchronizer.h"
#include "cloud/users/IExternalAccountRepository.h"
#include "cloud/users/IUserNotification.h"
#include "cloud/users/UserEvents.h"
#include "cloud/users/UserRegistrator.h"
#include "cloud/users/UserState.h"

#include <gtest/gtest.h>

namespace {
using UserSynchronization::ResultState;

struct SignedIn : IExternalAccountRepository {
    bool HasValidUser() const override { return user.has_value(); }
    bool IsAccountDetached() const override { return false; }
    std::optional<ExternalUser> GetUser() const override { return user; }
    std::vector<ExternalUser> GetFriendsUsers() const override { return {}; }
    bool IsSessionValid() const override { return user.has_value(); }
    Routine PerformLogin(std::string, EnumeratorResult<bool>) override { co_return; }
    Routine PerformLogout(LogoutOptions, EnumeratorResult<bool>) override { co_return; }
    Routine PerformSilentLogout(LogoutOptions, EnumeratorResult<bool>) override { co_return; }
    std::optional<std::string> GetLoggedInAccountType() const override { return "google"; }
    bool IsAccountTypeEnabled(std::string_view) const override { return true; }
    std::vector<IExternalAccount*> GetRegisteredAccountTypes() const override { return {}; }
    bool AreAllInitialized() const override { return true; }
    bool IsAccountTypeSupported(std::string_view) const override { return isSupported; }
    std::optional<ExternalUser> user = ExternalUser{.Id = "x", .AccessToken = "token"};
    bool isSupported = true;
};

CreateOrUpdateUserResult Known(const char* id) {
    CloudUserDTO user;
    user.Id = id;
    user.ExternalId = "x";
    user.AuthSecret = "secret";
    return {user};
}
}  // namespace

TEST(UserRegistration, SucceedsOnlyWithAUserForTheCurrentAccount) {
    FakedService service;
    NoSynchronizer runs;
    SignedIn accounts;
    UserSynchronization::PersistedStateHandler state("key");
    UserSynchronization::UserRegistrator registrator(runs, service.requests, accounts, state);
    std::string told;
    const Connection changed = registrator.UserChanged.Connect(
        [&](const CloudUser* user) { told += "changed to " + user->CloudId + " "; });
    const Connection updated =
        registrator.UserUpdated.Connect([&](const CloudUser*) { told += "updated "; });
    const Connection expired =
        registrator.UserExpired.Connect([&](const CloudUser*) { told += "expired "; });
    const auto registered = [&] {
        const EnumeratorResult<ResultState> result;
        RunToEnd(registrator.CreateOrUpdateUser({}, result));
        return result.value;
    };

    const struct {
        CreateOrUpdateUserResult answer;
        int code;
        ResultState state;
        const char* told;
    } cases[] = {
        {{}, 0, ResultState::Failed, ""},
        {Known("u1"), 1, ResultState::AlreadyUpToDate, ""},
        {Known("u1"), -21, ResultState::MigrationBlocked, ""},
        {Known("u1"), -13, ResultState::Failed, "expired "},
        {Known("u1"), 0, ResultState::Success, "changed to u1 "},
        {Known("u1"), 0, ResultState::Success, "updated "},
        {Known("u2"), 0, ResultState::Success, "changed to u2 "},
    };
    for (const auto& one : cases) {
        service.Answer(Endpoints::CreateOrUpdateUser, one.answer, one.code);
        EXPECT_EQ(registered(), one.state) << one.code;
        EXPECT_EQ(std::exchange(told, ""), one.told);
    }
    const std::string stored =
        KorvanePlayerPrefs::GetSignedString("UserAccountsGeneralPersistedState");
    EXPECT_EQ(stored.find("secret"), stored.npos);
    EXPECT_EQ(UserSynchronization::PersistedStateHandler("key").GetUser()->CloudId, "u2");

    // The player signs out while the answer is on its way, or before the request.
    const EnumeratorResult<ResultState> late;
    Fiber fiber(registrator.CreateOrUpdateUser({}, late), FiberBucket::Manual);
    bool isHeldBack = true;
    service.web.answer = [&, answer = service.web.answer](const WebCall& call) {
        return isHeldBack ? std::nullopt : answer(call);
    };
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(fiber.Step());
    accounts.user.reset();
    isHeldBack = false;
    while (fiber.Step()) continue;
    EXPECT_EQ(late.value, ResultState::Failed);
    EXPECT_EQ(registered(), ResultState::Failed);
    EXPECT_EQ(told, "");
}

// Each case ends the account only once, however many callers ask for that at the same time.
TEST(UserRegistration, UnsupportedSignInEndsTheAccount) {
    struct Notification : IUserNotification {
        Routine NotifyUserLogoutFromUnsupportedAccountType() override {
            ++times;
            co_return;
        }
        int times = 0;
    };
    FakedService service;
    NoSynchronizer runs;
    SignedIn accounts;
    Notification notification;
    RecordingAnalytics analytics{AddUserEvents};
    UserSynchronization::PersistedStateHandler state("key");
    UserSynchronization::UserRegistrator events(runs, service.requests, accounts, state);
    UserSynchronization::UserState users(state, events, service.requests);
    UserSynchronization::CloudUserCheckerSynchronizer checker(
        runs, {accounts, state, users, notification, analytics});
    bool isHeldBack = false;
    service.web.answer = [&, answer = service.web.answer](const WebCall& call) {
        return isHeldBack ? std::nullopt : answer(call);
    };
    int changes = 0;
    const Connection changed = events.UserChanged.Connect([&](const CloudUser*) { ++changes; });

    const struct {
        bool isSupported, hasSession;
        const char* told;
    } cases[] = {
        {true, true, ""},
        {true, false, ""},
        {false, true, "externalUserDeregisteredDueToUnsupported AccountType=google ExternalId=x\n"},
        {false, false,
         "externalUserDeregisteredDueToUnsupported AccountType=google ExternalId=x\n"}};
    for (const auto& [isSupported, hasSession, told] : cases) {
        state.SetRegistered({"u1", "x", "google", "Ada", "secret"}, "hash");
        accounts.isSupported = isSupported;
        accounts.user = hasSession ? std::optional(ExternalUser{.Id = "x"}) : std::nullopt;
        const std::size_t before = service.web.sent.size();
        const bool stays = isSupported && hasSession;
        isHeldBack = true;
        Fiber checking(checker.SynchronizeAny({}), FiberBucket::Manual);
        for (int i = 0; i < 3; ++i) checking.Step();
        if (!stays) RunToEnd(users.ClearUser({}));
        isHeldBack = false;
        while (checking.Step()) continue;
        EXPECT_EQ(state.HasValidUser(), stays);
        EXPECT_EQ(service.web.sent.size() - before, stays ? 0 : 1) << told;
        EXPECT_EQ(std::exchange(changes, 0), stays ? 0 : 1) << told;
        EXPECT_EQ(analytics.Text(), told);
        EXPECT_EQ(std::exchange(notification.times, 0), isSupported ? 0 : 1);
    }
}
