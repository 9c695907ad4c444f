/*
 * Runs the sign-in classes for Google and Apple against fakes that replace the Java bridge, the
 * SDK, the Apple manager and the stored objects. A test sets what a fake will answer, runs a
 * routine to its end with RunThrough, and then looks at the result, at the stored data and at the
 * calls which the fake has noted. Events such as the return to the foreground start work that no
 * test holds, so there the tests step FiberCtrl themselves. The last tests cover the encrypted
 * slot and the Java proxies, which need no account.
 */
#include "cloud/signin/AppleAccount.h"
#include "cloud/signin/AwaitableAndroidJavaProxy.h"
#include "cloud/signin/GoogleExternalAccount.h"
#include "cloud/signin/GoogleSignin.h"
#include "cloud/signin/IdToken.h"
#include "cloud/signin/OAuthSignin.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/base64.h"
#include "persistence/store/EncryptedSlot.h"
#include "persistence/store/opened_store.h"

#include <deque>
#include <gtest/gtest.h>

namespace {
using State = IGoogleSignin::RefreshResult::State;

// Exists is true even before the first Save, so Load then gives a default T. Tests also read and
// set stored directly, to look at what was saved or to prepare an earlier session.
template <class T> struct MemoryObject : ILocalStorageObject<T> {
    void Save(const T& data) override { stored = data; }
    T Load() const override { return stored; }
    bool Exists() const override { return true; }
    void Delete() override { stored = {}; }
    T stored{};
};

// Steps FiberCtrl between the steps of the routine, so that other fibers it may wait for advance
// too. After 100 rounds it gives up, and a routine that hangs fails the test instead of blocking
// it.
void RunThrough(Routine routine) {
    Fiber fiber(std::move(routine), FiberBucket::Manual);
    for (int i = 0; i < 100 && fiber.Step(); ++i) FiberCtrl::Step();
    EXPECT_TRUE(fiber.IsTerminated());
}

// Tests raise the events themselves, so nothing happens at boot or on return to the foreground
// until a test says so.
struct LifeCycle : IApplicationLifeCycleEvents {
    void BootWasCompleted() override { BootCompleted.Raise(); }
    bool DidCompleteBootstrappingPreviousSession() const override { return true; }
};

// Builds the three parts of a token, divided by dots. Only the middle one has content; the header
// is an empty object and the signature is just x, so this suits only code that reads claims
// without checking the signature.
std::string TokenWithClaims(const std::string& claims) {
    return ToBase64Url("{}") + "." + ToBase64Url(claims) + ".x";
}

// ---------------------------------------------------------------- a fake bridge
struct FakeBridge : JavaBridge {
    void InitializeSDK(std::string, std::string, std::string redirect, std::string,
                       Callback callback) override {
        // Only the redirect address is noted, as it is the one argument that the tests compare.
        calls += "init " + redirect + " ";
        // The callback runs even if the start fails. The caller has to ask IsInitialized to learn
        // how it went.
        isInitialized = canInitialize;
        callback();
    }
    bool IsInitialized() const override { return isInitialized; }
    // Plays the next scripted answer. The state is replaced and the entry removed before the
    // callback runs, because the callback may read the state or make the next call at once. A test
    // must put one entry into next for each call it expects, since front needs an entry.
    void Next(const char* name, const Callback& callback) {
        calls += name;
        state = next.front();
        next.pop_front();
        callback();
    }
    void PerformAuthentication(Callback callback) override { Next("ask ", callback); }
    void PerformTokenExchange(Callback callback) override { Next("exchange ", callback); }
    void PerformTokenRefresh(Callback callback) override { Next("refresh ", callback); }
    std::optional<std::string> GetAuthorizationObject() const override { return state; }
    // Notes whether a state was put back or removed, so that a test can see where this falls among
    // the other calls.
    void SetAuthorizationObject(const std::optional<std::string>& json) override {
        calls += json ? "set " : "clear ";
        state = json;
    }
    // Any state at all counts as a known user here, even one that has no tokens.
    std::optional<std::string> GetUserInformation() const override {
        return state ? std::optional<std::string>(R"({"subject":"7","name":"Ada"})") : std::nullopt;
    }

    bool canInitialize = true, isInitialized = false;
    std::optional<std::string> state;
    std::deque<std::string> next;
    std::string calls;
};

// The bridge and the slot live as long as the test, while the three optional objects are rebuilt
// by Start. What a second Start finds can thus only come from the slot or the bridge.
struct OAuthTest : testing::Test {
    FakeBridge bridge;
    MemoryObject<AuthenticationStorageDTO> slot;
    std::optional<AuthenticationStorage> storage;
    std::optional<OAuthService> service;
    std::optional<OAuthSignin> signin;

    OAuthSignin& Start() {
        // The old sign-in was made with the old service, so it goes before that service is
        // replaced.
        signin.reset();
        storage.emplace(slot);
        service.emplace(bridge, *storage);
        return signin.emplace(GoogleSigninSetupData{"a.b.c", "openid", "issuer"}, *service);
    }
};

// The two answers of a complete login, in order: first a code and no tokens, then the tokens that
// were given for the code.
constexpr const char* withCode = R"({"lastAuthorizationResponse":{"code":"x"}})";
constexpr const char* withTokens =
    R"({"lastAuthorizationResponse":{},"mLastTokenResponse":{"id_token":"i"}})";
}  // namespace

// Plays two sessions on one slot. The first logs in and leaves its state there; the second must
// hand that state to the bridge before it starts it, and Logout must clear both.
TEST_F(OAuthTest, SessionIsRestoredBeforeTheBridgeStarts) {
    Start();
    // The redirect address is the client id with its parts reversed, so a.b.c becomes c.b.a. There
    // is no "set" before "init", as the slot was still empty.
    EXPECT_EQ(bridge.calls, "init c.b.a:/oauth2redirect ") << "nobody was signed in";
    // Login uses up both entries: the request for consent takes the code, and the exchange takes
    // the tokens.
    bridge.next = {withCode, withTokens};
    const EnumeratorResult<IGoogleSignin::LoginResult> login;
    RunThrough(signin->Login(login));
    EXPECT_TRUE(login.value.Success);
    EXPECT_EQ(login.value.GoogleUser->Id, "7");

    // A new bridge has forgotten its state and its calls, as after a restart of the game. The slot
    // keeps what the login stored.
    bridge = {};
    Start();
    EXPECT_EQ(bridge.calls, "set init c.b.a:/oauth2redirect ");
    RunThrough(signin->Logout({}, {}));
    EXPECT_FALSE(slot.stored.AuthenticationState);
    EXPECT_TRUE(bridge.calls.ends_with("clear "));
    // An id without dots has only one part, so reversing leaves it as it is.
    EXPECT_EQ(OAuthSignin::GetRedirectUrl("plain"), "plain:/oauth2redirect");
}

// Code 2002 means Revoked whether or not there is a token response. With code 3 the token response
// decides: if there is one, the refresh succeeds, otherwise it fails and the state stays Unknown,
// so a lost connection doesn't sign anybody out.
TEST_F(OAuthTest, RefreshStateFollowsTheBridgesAnswer) {
    const struct {
        const char* state;
        bool success;
        State judged;
    } cases[] = {
        {withTokens, true, State::Refreshed},
        {R"({"mLastTokenResponse":{},"mAuthorizationException":{"code":2002}})", true,
         State::Revoked},
        {R"({"mLastTokenResponse":{},"mAuthorizationException":{"code":3}})", true,
         State::Refreshed},
        {R"({"mAuthorizationException":{"code":3,"error":"no net"}})", false, State::Unknown},
        {R"({"mAuthorizationException":{"code":2002}})", false, State::Revoked}};
    for (const auto& [state, success, judged] : cases) {
        // Each case begins with a stored session. It has to be in the slot before Start, which
        // restores it.
        slot.stored.AuthenticationState =
            JsonSerializer::Decode<AuthenticationState>(withTokens).value();
        Start();
        bridge.next = {state};
        const EnumeratorResult<IGoogleSignin::RefreshResult> result;
        RunThrough(signin->RefreshLogin(result));
        EXPECT_EQ(result.value.Success, success) << state;
        EXPECT_EQ(result.value.RefreshState, judged) << state;
    }
}

// ---------------------------------------------------------------- the account
namespace {
// Login and Logout end without waiting and give what the test has set. Only RefreshLogin can be
// held up.
struct FakeSignin : IGoogleSignin {
    Routine Login(EnumeratorResult<LoginResult> result) override {
        result.value = login;
        co_return;
    }
    Routine Logout(LogoutOptions, EnumeratorResult<LogoutResult> result) override {
        ++logouts;
        result.value = {{true, ""}};
        co_return;
    }
    Routine RefreshLogin(EnumeratorResult<RefreshResult> result) override {
        // Counted before the wait, so a refresh that is still held up by isSlow is included.
        ++refreshes;
        while (isSlow) co_yield NextStep;
        // Read after the wait, so a test can still change the answer while the refresh is held up.
        result.value = refreshed;
    }
    LoginResult login;
    RefreshResult refreshed;
    int logouts = 0, refreshes = 0;
    bool isSlow = false;
};

struct GoogleAccountTest : testing::Test {
    // The picture is given only as a claim inside the token, not as a member of the user, so the
    // account has to read it from there.
    void SignIn() {
        signin.login = {{true, ""},
                        GoogleUser{.DisplayName = "Ada",
                                   .Id = "7",
                                   .AccessToken = TokenWithClaims(R"({"picture":"a.png"})")}};
        const EnumeratorResult<bool> result;
        RunThrough(account.DoLogin(result));
        EXPECT_TRUE(result);
    }

    FakeSignin signin;
    MemoryObject<GoogleSigninStorage::StorageObject> slot;
    GoogleSigninStorage storage{slot};
    LifeCycle lifeCycle;
    GoogleExternalAccount account{signin, storage, lifeCycle};
};
}  // namespace

// Follows one account through a refused login, a good one, a check without an outcome, an update
// and a revocation. Each part relies on the state that the one before has left, so their order
// matters.
TEST_F(GoogleAccountTest, RefreshUpdatesOrEndsTheSession) {
    lifeCycle.BootWasCompleted();
    EXPECT_EQ(signin.refreshes, 0) << "nobody is signed in";
    signin.login = {{false, "no"}, {}};
    const EnumeratorResult<bool> refused;
    RunThrough(account.DoLogin(refused));
    EXPECT_FALSE(refused);
    EXPECT_FALSE(account.HasValidUser());
    SignIn();
    EXPECT_EQ(storage.GetUser()->PictureUrl, "a.png");
    EXPECT_EQ(account.GetUser()->AccountType, "google");

    RunThrough(account.TryUpdate());  // the session couldn't be checked
    EXPECT_TRUE(account.IsSessionValid());

    // A name of one space counts as empty, so Ada stays. The token is taken over although no
    // claims can be read from it.
    signin.refreshed = {{{true, ""}, GoogleUser{.DisplayName = " ", .AccessToken = "unreadable"}},
                        State::Refreshed};
    RunThrough(account.TryUpdate());
    EXPECT_EQ(storage.GetUser()->DisplayName, "Ada") << "empty members keep their old values";
    EXPECT_EQ(storage.GetUser()->AccessToken, "unreadable");

    int left = 0;
    const Connection heard = account.AccountLoggedOut.Connect([&] { ++left; });
    // The refresh itself succeeds here. It's the state Revoked that ends the session.
    signin.refreshed = {{{true, ""}, {}}, State::Revoked};
    // Holds the first refresh open, so that the second return to the foreground comes while it's
    // still running.
    signin.isSlow = true;
    lifeCycle.ApplicationWillEnterForeground.Raise();
    lifeCycle.ApplicationWillEnterForeground.Raise();
    // The two calls of TryUpdate made two refreshes, and the first return to the foreground made
    // the third. The second return added none.
    EXPECT_EQ(signin.refreshes, 3) << "one at a time";
    signin.isSlow = false;
    // The event started this refresh, so the test has no fiber to run through. A few common steps
    // let it finish and log out.
    for (int i = 0; i < 5; ++i) FiberCtrl::Step();
    EXPECT_EQ(left, 1);
    EXPECT_EQ(signin.logouts, 1);
    EXPECT_FALSE(account.HasValidUser());
    EXPECT_FALSE(slot.stored.SessionValidity);
}

TEST(IdToken, InvalidTokenHasNoClaims) {
    // In UTF-8 the text ü? is the bytes C3 BC 3F, which become w7w_ in Base64. The underscore
    // belongs only to the URL alphabet, so a decoder for plain Base64 would fail here.
    EXPECT_EQ(IdToken{TokenWithClaims(R"({"picture":"ü?"})")}.Claim("picture"), "ü?");
    // In order: no text, two parts instead of three, an empty middle part, five characters (a
    // length that Base64 can't have), nothing but padding, claims that aren't an object, and a
    // claim that isn't text. All give an empty claim and don't throw.
    for (const std::string& token :
         {std::string(), std::string("a.b"), std::string("a..c"), std::string("a.abcde.c"),
          std::string("a.=.c"), TokenWithClaims("[1]"), TokenWithClaims(R"({"picture":1})")})
        EXPECT_EQ(IdToken{token}.Claim("picture"), "") << token;
}

// ---------------------------------------------------------------- signing in without a browser
TEST(GoogleSignin, ReportsTheReasonOfAFailure) {
    struct Sdk : IGoogleSignInSdk {
        void Configure(GoogleSignInConfiguration) override {}
        // Hands out a copy of the task as the test has set it. It's already completed, so nobody
        // has to wait.
        Task SignIn() override { return std::make_shared<GoogleSignInTask>(task); }
        Task SignInSilently() override { return SignIn(); }
        void SignOut() override { calls += "out "; }
        void Disconnect() override { calls += "disconnect "; }
        GoogleSignInTask task{.IsCompleted = true};
        std::string calls;
    } sdk;
    GoogleSigninService service(sdk);
    GoogleSignin signin({}, service);
    using Status = GoogleSignInStatusCode;
    const struct {
        // Without a status the failure didn't come from the SDK, and only its message is reported.
        // With one, the error is the name of the status and the message, except for
        // InvalidAccount, which becomes invalid_grant and is the only one that counts as Revoked.
        std::optional<Status> status;
        const char *line, *error;
        State state;
    } cases[] = {
        {{}, "Got Unexpected Exception:why", "why", State::Unknown},
        {Status::NetworkError, "Network error", "NetworkError why", State::Unknown},
        {Status::Timeout, "Network error", "Timeout why", State::Unknown},
        {Status::InvalidAccount, "Invalid Account", "invalid_grant", State::Revoked},
        {Status::Error, "StatusCode: \"Error\" Message:\"why\"", "Error why", State::Unknown},
        {Status::DeveloperError, "", "", State::Unknown}};
    RecordedLog log;
    for (const auto& [status, line, error, state] : cases) {
        sdk.task.Faulted = GoogleSignInTask::Failure{status, "why"};
        const EnumeratorResult<IGoogleSignin::RefreshResult> result;
        // Empties the log, so that a line from the case before can't satisfy this one. Two cases
        // expect the same "Network error".
        log.Take();
        RunThrough(signin.RefreshLogin(result));
        EXPECT_EQ(result.value.Error, error);
        EXPECT_EQ(result.value.RefreshState, state) << error;
        // An empty line is found in any text, so for DeveloperError this check passes whatever was
        // logged.
        EXPECT_NE(log.Take().find(line), std::string::npos) << line;
    }
    // Replaces the whole task, which also removes the failure of the last case.
    sdk.task = {.IsCompleted = true, .IsCanceled = true};
    const EnumeratorResult<IGoogleSignin::LoginResult> login;
    RunThrough(signin.Login(login));
    EXPECT_EQ(login.value.Error, "cancelled");
    RunThrough(signin.Logout({.LogoutEverywhere = false}, {}));
    RunThrough(signin.Logout({}, {}));
    // The first logout only signs out. The second uses the default options, which disconnect
    // first.
    EXPECT_EQ(sdk.calls, "out disconnect out ");
}

// ---------------------------------------------------------------- Apple accounts
TEST(AppleAccount, RevokedConsentSignsThePlayerOut) {
    struct Manager : IAppleAuthManager {
        void Update() override {
            // The list is emptied before the answers run. An answer that asks something new adds
            // to the new list and gets its reply at the next Update, and the loop isn't disturbed.
            for (const auto& answer : std::exchange(answers, {})) answer();
        }
        void LoginWithAppleId(AppleLoginOptions, std::function<void(const AppleCredential&)> good,
                              OnError bad) override {
            // The monitor has to take its callback back before a login starts and may set it again
            // afterwards.
            EXPECT_FALSE(revoked) << "not while somebody signs in";
            // The callbacks are copied because they run after this call has returned. The members
            // are read through this, so what counts is their value when the answer is given.
            answers.push_back([=, this] {
                canLogIn ? good({"7", AppleIdData{"a@b", "tok", {}}}) : bad("cancelled");
            });
        }
        void GetCredentialState(const std::string&, std::function<void(AppleCredentialState)> good,
                                OnError bad) override {
            answers.push_back([=, this] { state ? good(*state) : bad("no net"); });
        }
        void SetCredentialsRevokedCallback(
            std::function<void(const std::string&)> callback) override {
            revoked = std::move(callback);
        }
        bool canLogIn = false;
        // Without a value the manager answers with an error instead of a state.
        std::optional<AppleCredentialState> state = AppleCredentialState::Authorized;
        std::function<void(const std::string&)> revoked;
        std::vector<std::function<void()>> answers;
    } manager;
    MemoryObject<AppleUserStorage::PersistableState> slot;
    AppleUserStorage storage(slot);
    LifeCycle lifeCycle;
    CredentialsMonitor monitor(manager, storage, lifeCycle);
    QuillanAppleSignin signin(manager, storage, monitor);
    AppleAccount account(signin, monitor);
    const auto logIn = [&] {
        const EnumeratorResult<bool> result;
        RunThrough(account.DoLogin(result));
        return result.value;
    };
    EXPECT_FALSE(logIn());
    EXPECT_FALSE(account.HasValidUser());
    manager.canLogIn = true;
    EXPECT_TRUE(logIn());
    EXPECT_TRUE(manager.revoked);
    EXPECT_TRUE(account.IsSessionValid());
    // The manager gives the raw token, and the account shows it in Base64: tok becomes dG9r.
    EXPECT_EQ(account.GetUser()->AccessToken, ToBase64("tok"));
    EXPECT_EQ(account.GetUser()->DisplayName, "");

    // Comes back to the foreground while the manager reports this state. The answer waits for an
    // Update, so some steps are needed before the session is looked at.
    const auto returning = [&](std::optional<AppleCredentialState> state) {
        manager.state = state;
        lifeCycle.ApplicationWillEnterForeground.Raise();
        for (int i = 0; i < 5; ++i) FiberCtrl::Step();
        return account.IsSessionValid();
    };
    // NotFound makes the session invalid but keeps the user. The failed question after it leaves
    // that judgement alone, and Authorized makes the session valid again.
    EXPECT_FALSE(returning(AppleCredentialState::NotFound));
    EXPECT_TRUE(account.HasValidUser());
    EXPECT_FALSE(returning(std::nullopt)) << "unchanged";
    EXPECT_TRUE(returning(AppleCredentialState::Authorized));

    int left = 0;
    const Connection heard = account.AccountLoggedOut.Connect([&] { ++left; });
    // Here the manager reports the revocation by itself. It takes effect within the call, without
    // any steps.
    manager.revoked("gone");
    EXPECT_EQ(left, 1);
    EXPECT_FALSE(account.HasValidUser());

    // Only the number before the first dot decides, and it must be at least 13. Text without a
    // number counts as not supported.
    const struct {
        const char* version;
        bool isSupported;
    } versions[] = {{"13.0", true}, {"17", true}, {"12.4", false}, {"x", false}, {"", false}};
    for (const auto& [version, isSupported] : versions)
        EXPECT_EQ(AppleSigninSupport::IsVersionSupported(version), isSupported) << version;
}

// ---------------------------------------------------------------- other parts
TEST(EncryptedSlot, CanOnlyBeReadWhereItWasWritten) {
    const OpenedStore store;
    EncryptedSlot slot("Accounts", "One", "secret");
    // Both reach the stored text directly, past the encryption. The first one shares its place
    // with the slot.
    PlayerPrefsSignedString raw("Accounts", "One"), other("Accounts", "Two");
    raw.Save(R"({"old":1})");
    EXPECT_EQ(slot.Load(), R"({"old":1})") << "older versions didn't encrypt";
    slot.Save("sesame");
    EXPECT_EQ(slot.Load(), "sesame");
    EXPECT_EQ(raw.Load().find("sesame"), std::string::npos);
    // Moves the encrypted text unchanged to another name. Although the secret is the same, it
    // can't be read there, and Load gives an empty text instead of throwing. The same happens with
    // another secret in the right place.
    other.Save(raw.Load());
    EXPECT_EQ(EncryptedSlot("Accounts", "Two", "secret").Load(), "");
    EXPECT_EQ(EncryptedSlot("Accounts", "One", "another").Load(), "");
}

TEST(AwaitableAndroidJavaProxy, KeepsItsFirstOutcome) {
    AwaitableAndroidJavaProxy<int> proxy;
    proxy.Complete(1);
    proxy.Complete(2);
    EXPECT_EQ(proxy.GetAwaiter()->value, 1);
    AwaitableAndroidJavaProxy<int> failing;
    int handled = 0;
    // The handler and the awaiter are separate: the awaiter keeps the error of the first outcome,
    // while the handler still gets the 3 that comes later.
    failing.OnComplete([&](int value) { handled = value; });
    failing.Fail("broken", true);
    failing.Complete(3);
    EXPECT_EQ(failing.GetAwaiter()->error, "broken");
    EXPECT_FALSE(failing.GetAwaiter()->value);
    EXPECT_EQ(handled, 3);
    std::string called;
    AwaitableVoidAndroidJavaProxy any({{"onDone", [&](const auto& words) { called = words[0]; }}});
    // Calls the handler of that name with the words, and also completes the awaiter, although
    // nobody called Complete.
    any.Invoke("onDone", {"yes"});
    EXPECT_EQ(called, "yes");
    EXPECT_FALSE(any.GetAwaiter()->IsPending());
}
