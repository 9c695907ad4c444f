// Tests the whole way of signing in, with the real service.
#include "cloud/signin/SigninBrowser.h"
#include "cloud/signin/SigninSelector.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/web/game_service.h"
#include "engine/web/service_handshake.h"
#include "engine/web/web_form.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/files/file_system.h"
#include "foundation/text/links.h"
#include "foundation/time/calendar_clock.h"
#include "foundation/time/clock.h"
#include "foundation/time/date_helper.h"
#include "foundation/time/test_day.h"
#include "persistence/store/opened_store.h"
#include "service/Passes.h"
#include "service/Service.h"

#include <chrono>
#include <gtest/gtest.h>
#include <thread>

void AddSignIn(Subject& subject);

namespace {
using State = IGoogleSignin::RefreshResult::State;

// Adds a page that names the holder of a token, and one that deletes a holder. Also adds accounts
// from earlier versions, which used other ids, and didn't notice when two names were the same.
void AddTestPages(Subject& subject) {
    // The name is also used as the id. Zoë and ZOË are thus two holders, although new sign-ins
    // would treat them as one name.
    subject.OnServiceStart([](Database& data) {
        for (const char* const name : {"Zoë", "ZOË", "Ida"})
            data.Execute("INSERT INTO holders VALUES (?, ?, 0, 0)", name, name);
    });
    // Tokens that are cut off, expired or withdrawn have no holder, so a test can tell by the
    // answer "nobody" whether a token still works.
    subject.Get("/who", [](const ServiceRequest& asked, Database& data) {
        const auto now = DateHelper::UnixNow();
        const auto holder = Passes::HolderOf(data, asked.Field("token"), now);
        return ServiceAnswer{200, holder ? holder->name : "nobody"};
    });
    subject.Get("/leave", [](const ServiceRequest& asked, Database& data) {
        Passes::Delete(data, asked.Field("holder"));
        return ServiceAnswer{};
    });
}

struct BrowserSigninTest : testing::Test {
    BrowserSigninTest() {
        // Everything that is written goes to the temporary folder; only the content comes from the
        // real one.
        fileRoots.data = fileRoots.configuration = folder.path;
        fileRoots.content = CONTENT_FOLDER;
        // Has to be there before the service is made. The handshake below must use the same word.
        EXPECT_TRUE(FileSystem::WriteAllBytes(folder / "secrets.json",
                                              R"({"SHARED_GAME_SECRET": "oddly"})"));
        service =
            std::make_unique<Service>(std::vector<Service::AddSubject>{AddTestPages, AddSignIn});
        // The address is known only after the start, and the ways to sign in are made last because
        // they need it.
        gameService = {.address = service->Start(), .isReachable = true};
        Handshake::RequireHandshake(gameService.address, "oddly");
        ways = MakeWays();
    }
    // Takes down the users of the service before the service itself. The rest is shared by the
    // whole program, and the next test would find it changed: open requests, the address, the
    // shifted calendar and running fibers.
    ~BrowserSigninTest() override {
        ways.reset();
        service.reset();
        WebRequest::CancelAll();
        gameService = {};
        CalendarOffset::Set({});
        FiberCtrl::TerminateAll();
    }

    // Makes everything anew from what is stored, as at a start of the game. The store, the browser
    // and the service stay as they are.
    std::unique_ptr<SigninSelector> MakeWays() {
        return std::make_unique<SigninSelector>(
            [this](const std::string& page) { return browser.Play(page); }, browser,
            GoogleSigninSetupData{"a.b.c", "openid", std::string(Passes::issuer)}, "secret");
    }

    // The service answers in real time, so a short sleep leaves it room to work between the steps.
    static void Step() {
        FiberCtrl::Step();
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    }
    // Fails after 20 seconds instead of hanging. The assertion leaves only this function, which
    // must return void for that; the test itself goes on.
    static void Run(Routine routine) {
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        const auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (fiber.Step()) {
            Step();
            ASSERT_LT(std::chrono::steady_clock::now(), latest) << fiber.ToString();
        }
    }
    static WebAnswer Ask(WebCall call) {
        const WebRequest request(std::move(call));
        while (!request.IsDone()) Step();
        return request.Answer();
    }

    // The browser plays the player who types this name. An empty name stands for closing the page.
    IGoogleSignin::LoginResult LogInAs(const std::string& name) {
        browser.SetUserName(name);
        const EnumeratorResult<IGoogleSignin::LoginResult> result;
        Run(ways->Login(result));
        return result;
    }
    IGoogleSignin::RefreshResult Refresh() const {
        const EnumeratorResult<IGoogleSignin::RefreshResult> result;
        Run(ways->RefreshLogin(result));
        return result;
    }
    static std::string Who(const std::string& token) {
        return Ask({.url = "service:/who?token=" + token}).body;
    }

    // Members are destroyed from last to first, so the folder outlives the store and the service
    // that use it.
    const TestDay day;
    const TemporaryFolder folder;
    OpenedStore store;
    std::unique_ptr<Service> service;
    SigninBrowser browser;
    std::unique_ptr<SigninSelector> ways;
};
}  // namespace

TEST_F(BrowserSigninTest, SessionLastsUntilConsentIsWithdrawn) {
    // The name contains a tag to show that it passes through the page and the token unchanged.
    const GoogleUser first = LogInAs("Odile <b>Grey").GoogleUser.value();
    EXPECT_EQ(first.DisplayName, "Odile <b>Grey");
    EXPECT_EQ(first.FirstName, "Odile");
    EXPECT_EQ(Who(first.AccessToken), "Odile <b>Grey");
    EXPECT_EQ(Who(first.AccessToken.substr(0, first.AccessToken.size() - 2)), "nobody");

    const std::string stored =
        KorvanePlayerPrefs::GetSignedString("OAuthSigninAuthenticationStorage");
    EXPECT_GT(stored.size(), 1000u);
    // Readable JSON would contain a brace or a quote, and the tokens in it may contain the dash or
    // underscore of the URL alphabet.
    EXPECT_EQ(stored.find_first_of("{\"-_"), stored.npos) << "it's encrypted";

    ways = MakeWays();  // the next start
    EXPECT_EQ(Refresh().GoogleUser, first) << "nothing has changed";
    // Five days are far beyond the hour of the access token, but the session itself can still be
    // renewed.
    CalendarOffset::Set(TimeSpan::FromSeconds(5 * 86400));
    EXPECT_EQ(Who(first.AccessToken), "nobody") << "it was valid for an hour";
    const auto renewed = Refresh();
    EXPECT_EQ(renewed.RefreshState, State::Refreshed);
    EXPECT_EQ(Who(renewed.GoogleUser->AccessToken), "Odile <b>Grey");

    WebForm withdraw;
    withdraw.AddField("action", "Withdraw");
    // Written in small letters, as the name needn't be typed exactly.
    withdraw.AddField("words", "odile <b>grey");
    EXPECT_EQ(Ask(withdraw.To("service:/do")).status, 200);
    // This token hadn't expired yet. Withdrawing ends it at once.
    EXPECT_EQ(Who(renewed.GoogleUser->AccessToken), "nobody");
    EXPECT_EQ(Refresh().RefreshState, State::Revoked);
    EXPECT_EQ(LogInAs("ODILE <B>GREY").GoogleUser->Id, first.Id)
        << "names that read alike belong to one person";
}

TEST_F(BrowserSigninTest, SpellingsOfANameShareAnAccount) {
    const std::string id = LogInAs("émile").GoogleUser.value().Id;
    // In order: capitals, an accent as a character of its own, invisible characters and a space at
    // the end, and letters of full width.
    for (const char* const name :
         {"ÉMILE", "e\u0301mile", "\u200bémi\u00adle ", "ｅ\u0301ｍｉｌｅ"})
        EXPECT_EQ(LogInAs(name).GoogleUser.value_or(GoogleUser()).Id, id) << name;
    // The accent itself does count, so this is somebody else.
    EXPECT_NE(LogInAs("emile").GoogleUser->Id, id);
    // Émile gets back the id that was given above. Typing ida finds the older holder Ida, whose id
    // is that spelling.
    for (const auto& [name, former] : {std::pair{"Émile", id}, {"ida", "Ida"}}) {
        Ask({.url = "service:/leave?holder=" + former});
        EXPECT_EQ(LogInAs(name).GoogleUser.value_or(GoogleUser()).Id, former)
            << "names keep their id after the account was deleted";
    }
    // For these two the exact spelling decides, otherwise one of them would lose the account.
    for (const char* const name : {"Zoë", "ZOË"}) EXPECT_EQ(LogInAs(name).GoogleUser->Id, name);
    // The first three show nothing on the screen, and the last has neither a letter nor a digit.
    for (const char* const nobody : {"\u200b", "\u3164", "\u2800", "♥!"})
        EXPECT_EQ(LogInAs(nobody).Error, "access_denied") << nobody;
}

TEST_F(BrowserSigninTest, SignInAlwaysEndsWithAResult) {
    EXPECT_EQ(LogInAs("").Error, "access_denied") << "the page was closed";
    EXPECT_EQ(Refresh().Error, "No refresh token");
    ways->Use(SigninMethod::none);
    EXPECT_EQ(LogInAs("Ada").Error, "Not supported on this platform");
    ways->Use(SigninMethod::direct);
    EXPECT_EQ(LogInAs("Ada").GoogleUser.value().DisplayName, "Ada");
    EXPECT_EQ(Refresh().RefreshState, State::Refreshed);

    ways->Use(SigninMethod::browser);
    gameService.isReachable = false;
    EXPECT_EQ(LogInAs("Ada").Error, "The service can't be reached");
    gameService = {};
    // The former ways were made while there was a service. Only new ones meet its absence when
    // they start.
    ways = MakeWays();
    EXPECT_EQ(LogInAs("Ada").Error, "Failed initializing SDK") << "the game runs without a service";
}

TEST_F(BrowserSigninTest, AcceptsOnlyTheAnswerToItsRequest) {
    std::string page;
    std::shared_ptr<BrowserSignin> visit;
    // Instead of opening a browser, keeps the address that the bridge wants to show, so that the
    // test can answer in the player's place.
    BrowserBridge bridge([&](const std::string& address) {
        page = address;
        return visit = std::make_shared<BrowserSignin>();
    });
    bool isReady = false, isReplaced = false, hasAnswer = false;
    bridge.InitializeSDK(std::string(Passes::issuer), "a.b.c", "c.b.a:/oauth2redirect", "openid",
                         [&] { isReady = true; });
    while (!isReady) Step();
    bridge.PerformAuthentication([&] { isReplaced = true; });
    const std::string older = ParseQueryParams(page).at("state");
    bridge.PerformAuthentication([&] { hasAnswer = true; });
    EXPECT_TRUE(isReplaced) << "the second one replaces the first at once";
    const auto asked = ParseQueryParams(page);
    const std::string back = asked.at("redirect_uri");
    // Sends an answer to the address where the bridge listens, then steps a little so that the
    // bridge can call back before the test looks.
    const auto answer = [&](const std::string& with) {
        const WebAnswer said = Ask({.url = back + "?" + with});
        for (int i = 0; i < 5; ++i) Step();
        return said.status;
    };
    EXPECT_EQ(answer("code=stolen&state=guessed"), 400);
    EXPECT_EQ(answer("code=late&state=" + older), 400);
    EXPECT_FALSE(hasAnswer);
    // The same answer is accepted again, because a browser may load the last page anew. A
    // different code for the same request is refused.
    for (const char* const when : {"now", "loaded anew"}) {
        EXPECT_EQ(answer("code=right&state=" + asked.at("state")), 200) << when;
        EXPECT_TRUE(hasAnswer);
    }
    EXPECT_EQ(answer("code=other&state=" + asked.at("state")), 400);

    // Players may close or reload pages as long as one is open. Without a page they can't answer
    // any more.
    webTimeFollowsFrames = true;
    const auto ask = [&] {
        hasAnswer = false;
        bridge.PerformAuthentication([&] { hasAnswer = true; });
        return "state=" + ParseQueryParams(page).at("state");
    };
    const auto wait = [](double seconds) {
        // Moves only the clock of the frames, so the test needn't really wait for the timeout.
        frameClock.unscaledTime += seconds;
        for (int i = 0; i < 5; ++i) Step();
    };
    const std::string left = ask(), closed = "&error=access_denied";
    // The pages that are open after each message: 1, then 1 and 2, then 2, then 2 and 3, then 3,
    // none, and 4. Page 4 comes one second before the timeout would end the request, as when a
    // page is reloaded.
    for (const std::string& told :
         {left + "&page=1", left + "&page=2", left + "&page=1" + closed, left + "&page=3",
          left + "&page=2" + closed, left + "&page=3" + closed, left + "&page=4"}) {
        EXPECT_EQ(answer(told), 204);
        wait(BrowserBridge::reloadTimeoutSeconds - 1);
    }
    EXPECT_FALSE(hasAnswer);
    answer(left + "&page=4" + closed);
    // Now no page is open and none follows in time, so the request ends.
    wait(BrowserBridge::reloadTimeoutSeconds + 1);
    EXPECT_TRUE(hasAnswer);
    EXPECT_EQ(answer("code=late&" + left), 400);

    const std::string thoughtBetter = ask();
    visit->isCancelled = true;
    // No time passes here. The steps alone let the bridge notice that the visit was cancelled.
    wait(0);
    EXPECT_TRUE(hasAnswer);
    EXPECT_EQ(answer("code=late&" + thoughtBetter), 400);
    webTimeFollowsFrames = false;

    // Another program can't use a code that it has intercepted, and can't ask for one of its own.
    const auto token = [&](const std::string& code, const std::string& verifier) {
        WebForm form;
        form.AddField("grant_type", "authorization_code");
        form.AddField("code", code);
        form.AddField("redirect_uri", back);
        form.AddField("client_id", "a.b.c");
        form.AddField("code_verifier", verifier);
        return Ask(form.To("service:/signin/token")).status;
    };
    WebForm choice;
    // The first name still has the address and the question mark before it, which are cut off. In
    // the others find gives npos, and adding 1 makes that 0, so they stay whole.
    for (const auto& [name, value] : asked) choice.AddField(name.substr(name.find('?') + 1), value);
    choice.AddField("name", "Ada");
    const WebAnswer chosen = Ask(choice.To("service:/signin/choose"));
    ASSERT_EQ(chosen.status, 303) << chosen.body;
    std::string code;
    for (const auto& [name, value] : chosen.headers)
        if (name == "location") code = ParseQueryParams(value).at("code");
    // The code is genuine and all other fields fit. Only the verifier doesn't belong to the
    // challenge that was sent with the request.
    EXPECT_EQ(token(code, "guessed"), 400);
    EXPECT_EQ(Ask({.url = "service:/signin?client_id=a&code_challenge=b&code_challenge_method=S256&"
                          "redirect_uri=http://evil.example/oauth2redirect"})
                  .status,
              400);
}
