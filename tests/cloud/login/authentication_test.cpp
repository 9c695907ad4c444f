// The order of views when players sign in and out, with views that note when they are shown.
#include "cloud/accounts/FakeAccount.h"
#include "cloud/login/AuthenticationController.h"
#include "cloud/users/IExternalAccountRepository.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
struct OneAccount : IExternalAccount, IExternalAccountRepository {
    using LogoutOptions = IExternalAccount::LogoutOptions;
    std::string AccountType() const override { return "google"; }
    bool IsAccountSupportedOnPlatform() const override { return true; }
    bool HasValidUser() const override { return false; }
    bool IsInitialized() const override { return true; }
    bool IsSessionValid() const override { return false; }
    std::optional<ExternalUser> GetUser() const override { return {}; }
    std::vector<ExternalUser> GetFriendsUsers() const override { return {}; }
    Routine DoLogin(EnumeratorResult<bool>) override { co_return; }
    Routine DoLogout(LogoutOptions, EnumeratorResult<bool>) override { co_return; }
    Routine DoSilentLogout(LogoutOptions, EnumeratorResult<bool>) override { co_return; }

    bool IsAccountDetached() const override { return false; }
    Routine PerformLogin(std::string, EnumeratorResult<bool>) override { co_return; }
    Routine PerformLogout(LogoutOptions, EnumeratorResult<bool>) override { co_return; }
    Routine PerformSilentLogout(LogoutOptions, EnumeratorResult<bool>) override { co_return; }
    std::optional<std::string> GetLoggedInAccountType() const override { return {}; }
    bool IsAccountTypeEnabled(std::string_view) const override { return true; }
    std::vector<IExternalAccount*> GetRegisteredAccountTypes() const override {
        return {const_cast<OneAccount*>(this)};
    }
    bool AreAllInitialized() const override { return true; }
    bool IsAccountTypeSupported(std::string_view) const override { return true; }
};

struct RefusingAccount : FakeAccount {
    Routine DoLogout(EnumeratorResult<bool> result, LogoutOptions options) override {
        if (!refuses) return FakeAccount::DoLogout(result, options);
        return Nothing();
    }
    Routine SynchronizeProfile(EnumeratorResult<Profile>) override {
        ++synchronized;
        co_return;
    }
    static Routine Nothing() { co_return; }
    bool refuses = false;
    int synchronized = 0;
};

struct Screens : IAuthenticationViewFactory {
    template <class View> struct Noted : View {
        Noted(std::string& told, std::string name) : told(told), name(std::move(name)) {}
        ~Noted() override { told += isOpen ? " lost-" + name : ""; }
        bool IsClosed() const override { return false; }
        void Close() override {
            if (std::exchange(isOpen, false)) told += " -" + name;
        }
        Routine Open() {
            told += " +" + name;
            isOpen = true;
            co_yield NextStep;  // the view appears
        }
        std::string& told;
        const std::string name;
        bool isOpen = false;
    };
    struct Login : Noted<ILoginView> {
        using Noted::Noted;
        Routine Initialize(std::vector<std::string> keys) override {
            return told += " (" + (keys.empty() ? "" : keys[0]) + ")", Open();
        }
    };
    struct Logout : Noted<ILogoutView> {
        using Noted::Noted;
        Routine Initialize(std::string) override { return Open(); }
    };
    struct Info : Noted<IInfoView> {
        using Noted::Noted;
        Routine Initialize(std::vector<std::string>) override { return Open(); }
    };
    struct Result : Noted<IAuthenticationResultView> {
        using Noted::Noted;
        Routine Show(AuthenticationResult result) override {
            return told += result.Succeeded ? " good" : " bad", Open();
        }
    };
    std::shared_ptr<ILoginView> CreateLoginView() override {
        return login = std::make_shared<Login>(told, "login");
    }
    std::shared_ptr<ILogoutView> CreateLogoutView() override {
        return logout = std::make_shared<Logout>(told, "logout");
    }
    std::shared_ptr<IInfoView> CreateInfoView() override {
        return info = std::make_shared<Info>(told, "info");
    }
    std::shared_ptr<IAuthenticationResultView> CreateAuthenticationResultView() override {
        return result = std::make_shared<Result>(told, "result");
    }
    std::string TakeLog() { return std::exchange(told, {}); }

    std::string told;
    std::shared_ptr<ILoginView> login;
    std::shared_ptr<ILogoutView> logout;
    std::shared_ptr<IInfoView> info;
    std::shared_ptr<IAuthenticationResultView> result;
};

struct AuthenticationTest : testing::Test {
    AuthenticationTest() {
        registry.Register(screens);
        registry.Register(others);
    }
    void Begin() {
        controller = std::make_shared<AuthenticationController>(account, accounts, registry);
        flow.Start(controller->AuthenticateBasedOnLoginState(outcome));
        StepFibers();
    }
    static void StepFibers() {
        for (int i = 0; i < 3; ++i) FiberCtrl::Step();
    }

    const OpenedStore store;
    RefusingAccount account;
    OneAccount accounts;
    Screens screens, others;
    AuthenticationViewFactoryRegistry registry;
    std::shared_ptr<AuthenticationController> controller;
    EnumeratorResult<AuthenticationResult> outcome;
    Fiber flow;
};
}  // namespace

TEST_F(AuthenticationTest, ExplainsItselfOnceAndThenAsks) {
    Begin();
    EXPECT_EQ(screens.TakeLog(), " +info");
    flow.Terminate();
    EXPECT_EQ(screens.TakeLog(), " -info");
    Begin();
    screens.info->CloseViewClicked.Raise();
    StepFibers();
    EXPECT_EQ(screens.TakeLog(), " +info -info (google) +login")
        << "it was interrupted the first time";
    screens.login->CloseViewClicked.Raise();
    StepFibers();
    EXPECT_EQ(screens.TakeLog(), " -login");
    EXPECT_TRUE(flow.IsTerminated());

    Begin();
    for (int i = 0; i < 2; ++i) screens.login->InfoButtonClicked.Raise();
    StepFibers();
    screens.login->CloseViewClicked.Raise();
    screens.login->ExternalAccountTypeLoginClicked.Raise("google");
    StepFibers();
    EXPECT_EQ(screens.TakeLog(), " (google) +login +info good +result")
        << "choosing an account wins over closing the view";
    screens.result->CloseViewClicked.Raise();
    StepFibers();
    EXPECT_EQ(screens.TakeLog(), " -result -login");
    EXPECT_TRUE(account.IsUserLoggedIn());
    screens.info->CloseViewClicked.Raise();
    StepFibers();
    EXPECT_EQ(screens.TakeLog(), " -info") << "it stays until it's closed";
    EXPECT_EQ(others.TakeLog(), "");
}

TEST_F(AuthenticationTest, SignedInPlayersAreSignedOut) {
    account.LogIn("u1");
    for (const bool refuses : {true, false}) {
        account.refuses = refuses;
        Begin();
        screens.logout->CloseViewClicked.Raise();
        screens.logout->LogoutClicked.Raise();
        StepFibers();
        EXPECT_EQ(screens.TakeLog(), refuses ? " +logout bad +result" : " +logout good +result");
        screens.result->CloseViewClicked.Raise();
        StepFibers();
        EXPECT_EQ(screens.TakeLog(), " -result -logout");
        EXPECT_EQ(outcome.value.Succeeded, !refuses);
        EXPECT_EQ(account.synchronized, refuses ? 0 : 1);
    }
    account.LogIn("u1");
    Begin();
    account.LogOut();
    StepFibers();
    EXPECT_EQ(screens.TakeLog(), " +logout -logout") << "it happened elsewhere";
}
