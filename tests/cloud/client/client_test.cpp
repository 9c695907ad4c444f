/*
 * Checks the path of a request from its creation to its result: building the body, signing,
 * waiting for a turn, retrying and reading the answer. A FakedService records each call in
 * web.sent, and tests replace web.answer to decide what comes back, or that nothing does yet. Most
 * tests send with Ask() and then look at the response or at the recorded body. Tests about a
 * restart make a second core from the same service, which sees just what was stored.
 */
#include "cloud/client/EndpointWildcardMatcher.h"
#include "cloud/client/ErrorMessages.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/ProfileRecords.h"
#include "cloud/requests/RequestSignature.h"
#include "cloud/requests/SharedRecords.h"
#include "cloud/requests/faked_service.h"
#include "engine/host/facts.h"
#include "engine/web/game_service.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
struct ClientTest : testing::Test {
    ClientTest() {
        // The frame clock is shared by all tests, so each one starts it anew. Web time follows it,
        // which lets a test reach a timeout without waiting.
        frameClock = {};
        webTimeFollowsFrames = true;
    }
    ~ClientTest() override { webTimeFollowsFrames = false; }

    // Each call creates a new request, since a request can't be executed twice.
    CloudResponse Ask(RequestPriority priority = RequestPriority::Default) {
        auto request = service.requests.Create(Endpoints::GetProfile, {}, priority);
        RunToEnd(request.Execute());
        return request.GetResponse();
    }
    Json BodyOf(std::size_t call) const {
        // Both at() and value() throw if the call or its body is missing, so a test fails here
        // with an exception.
        return JsonSerializer::Decode<Json>(service.web.sent.at(call).body.value()).value();
    }
    static std::string TextAt(const Json& table, std::string_view name) {
        const Json* const found = table.Find(name);
        // A missing member gives "none", which keeps it apart from one with an empty text.
        return found ? found->AsText() : "none";
    }

    FakedService service;
};

WebAnswer Said(std::string body) { return {.status = 200, .body = std::move(body)}; }
}  // namespace

TEST_F(ClientTest, EveryResponseGivesAResult) {
    // A code of 0 or more is a success. Without a usable returnCode the result is -1, though an
    // errorInfo that was sent is still passed on. HTTP and connection errors give -10000, and
    // status 500 outweighs the returnCode 0 in its body.
    const struct {
        WebAnswer came;
        int code;
        const char* info;
    } cases[] = {
        {Said(R"({"returnCode":0,"errorInfo":"fine"})"), 0, "fine"},
        {Said(R"({"returnCode":1,"more":[]})"), 1, "errorInfo was not available in response data"},
        {Said(R"({"returnCode":-16,"errorInfo":null})"), -16, ""},
        {Said(R"({"errorInfo":"?"})"), -1, "?"},
        {Said("[1]"), -1, "No response data available - errorInfo not available"},
        {Said("{\"returnCode\":0,"), -1, "No response data available - errorInfo not available"},
        {Said(""), -1, "Unexpected error..."},
        {{.status = 500, .body = R"({"returnCode":0})"}, -10000, "HTTP status 500"},
        {{.error = "No \"route\""}, -10000, "No \"route\""},
    };
    for (const auto& c : cases) {
        service.web.answer = [&](const WebCall&) { return c.came; };
        const CloudResponse response = Ask();
        EXPECT_EQ(response.GetReturnCode(), c.code) << c.came.body;
        EXPECT_EQ(response.WasSuccessful(), c.code >= 0) << c.came.body;
        EXPECT_EQ(response.GetErrorInfo(), c.info) << c.came.body;
    }
}

TEST_F(ClientTest, WrongMembersOfAResultKeepTheirValues) {
    service.web.answer = [](const WebCall&) {
        return Said(R"({"returnCode":0,"profile":{"userName":"Ada","country":[],"avatar":null}})");
    };
    auto request = service.requests.Create(Endpoints::GetProfile, {});
    RunToEnd(request.Execute());
    ASSERT_TRUE(request.GetResult().Profile);
    EXPECT_EQ(request.GetResult().Profile->UserName, "Ada");
    // The country came as a list and not as text, so it keeps its default, while the name beside
    // it is read as usual.
    EXPECT_EQ(request.GetResult().Profile->Country, "");
    EXPECT_FALSE(request.GetResult().Profile->Avatar);
    EXPECT_THROW(RunToEnd(request.Execute()), std::logic_error)
        << "a request can be sent only once";
}

// The first signature was calculated by another program.
TEST_F(ClientTest, SignsRequestsWithTheLatestNonce) {
    EXPECT_EQ((RequestSignature{"secret", "abcde", "n1"}.Calculate("/profile/v1/get", "{}")),
              "fa4ed925e88e57c5b4b7f50dd247c3ed3bb91e84d2bc31d3dabd426d69068eeb");
    service.web.answer = [&](const WebCall&) {
        // The current call is already in sent, so the first answer carries "s1" and "n1", the
        // second "s2" and "n2".
        const std::string number = std::to_string(service.web.sent.size());
        return Said(R"({"returnCode":0,"time":4100000000,"nonce":{"session":"s)" + number +
                    R"(","value":"n)" + number + "\"}}");
    };
    // The signature is calculated over the body exactly as it was sent, and that body names the
    // nonce as well.
    const auto expectSigned = [&](std::size_t call, const char* nonce) {
        const WebCall& sent = service.web.sent.at(call);
        const std::string* const signature = FindHeader(sent.headers, RequestSignature::header);
        ASSERT_TRUE(signature);
        EXPECT_EQ(*signature, (RequestSignature{"secret", "abcde", nonce}.Calculate(
                                  "/profile/v1/get", sent.body.value())));
        EXPECT_EQ(TextAt(BodyOf(call), "nonceValue"), nonce);
    };
    Ask();
    // No nonce is known yet, so its value is sent empty and the session is left out.
    expectSigned(0, "");
    EXPECT_EQ(TextAt(BodyOf(0), "nonceSession"), "none");
    Ask();
    expectSigned(1, "n1");
    EXPECT_EQ(TextAt(BodyOf(1), "nonceSession"), "s1");
    // The client adds a value of its own, which must differ between requests.
    EXPECT_NE(TextAt(BodyOf(0), "cnonce"), TextAt(BodyOf(1), "cnonce"));
    const KorvaneGwsCoreSystem nextStart = service.MakeCore();
    // Two answers have come, so "n2" is the latest nonce, and a new core finds it in what was
    // stored.
    EXPECT_EQ(nextStart.serverInformation.GetNonceValue(), "n2");
    EXPECT_EQ(nextStart.serverInformation.GetServerTime(), 4100000000);
}

TEST_F(ClientTest, IncompleteNoncesAndTimesAreIgnored) {
    int updates = 0;
    const Connection kept =
        service.core.cloudResponseEvents.ServerTimeUpdated.Connect([&](int) { ++updates; });
    // Only the first body is complete. The others have a time of 0 or none, and a nonce that lacks
    // its value, is null or has an empty session. None of them may replace "n" and 5.
    for (const char* body : {R"({"returnCode":0,"time":5,"nonce":{"session":"s","value":"n"}})",
                             R"({"returnCode":0,"time":0,"nonce":{"session":"t"}})",
                             R"({"returnCode":0,"nonce":null})",
                             R"({"returnCode":0,"nonce":{"session":"","value":"m"}})"}) {
        service.web.answer = [&](const WebCall&) { return Said(body); };
        Ask();
        EXPECT_EQ(service.core.serverInformation.GetNonceValue(), "n") << body;
        EXPECT_EQ(service.core.serverInformation.GetServerTime(), 5) << body;
    }
    // The event comes with the time 5 and not with the answers that lack a usable time.
    EXPECT_EQ(updates, 1);
}

TEST_F(ClientTest, StaleNonceIsRetriedOnce) {
    // The first answer is always -11 with a fresh nonce, which leads to one more try. That try
    // gives the final result whatever it is, even another -11, so a service that keeps refusing
    // can't cause an endless loop.
    for (const int second : {0, -11, -8}) {
        // The answer below knows the first try by the size of this list, so it has to be empty in
        // each round.
        service.web.sent.clear();
        service.web.answer = [&](const WebCall&) {
            return service.web.sent.size() == 1
                       ? Said(R"({"returnCode":-11,"nonce":{"session":"s","value":"fresh"}})")
                       : Said("{\"returnCode\":" + std::to_string(second) + "}");
        };
        EXPECT_EQ(Ask().GetReturnCode(), second);
        ASSERT_EQ(service.web.sent.size(), 2u);
        EXPECT_EQ(TextAt(BodyOf(1), "nonceValue"), "fresh");
    }
}

TEST_F(ClientTest, UnsignedRequestsAreNotSent) {
    // A provider that is registered but can't sign at the moment.
    struct Nobody : IAuthenticationProvider {
        AuthenticationMode GetAuthorizationMode() const override {
            return AuthenticationMode::User;
        }
        bool IsAvailable() const override { return false; }
        std::string GetSecretPart() const override { return ""; }
    } nobody;
    FakedService alone(FakedService::Signs::Nobody);
    alone.core.authenticationProviderRepository.Register(nobody);
    EXPECT_THROW(alone.core.authenticationProviderRepository.Register(nobody), std::logic_error);
    int events = 0;
    const Connection kept =
        alone.core.cloudRequestRunner.OnHeadersReceived.Connect([&](const auto&) { ++events; });
    // This endpoint uses the provider above, and as it's unavailable the request ends with an
    // error code. The profile request further down needs a mode that has no provider at all, which
    // is an error in the program and throws.
    auto request = alone.requests.Create(Endpoints::UserDelete, {});
    RunToEnd(request.Execute());
    EXPECT_EQ(request.GetResponse().GetReturnCode(), ReturnCode::AuthenticationFailed);
    EXPECT_EQ(request.GetResponse().GetErrorInfo(),
              "Authentication unavailable, request aborted...");
    auto other = alone.requests.Create(Endpoints::GetProfile, {});
    EXPECT_THROW(RunToEnd(other.Execute()), std::logic_error) << "there is no provider";
    EXPECT_TRUE(alone.web.sent.empty());
    // No headers were received either, as the request never reached the web.
    EXPECT_EQ(events, 0);
}

TEST_F(ClientTest, FirstInstallIdIsKept) {
    for (const char* id : {"first", "second"}) {
        service.web.answer = [&](const WebCall&) {
            // The id is taken from the headers even if the body reports a failure.
            WebAnswer answer = Said(R"({"returnCode":-1})");
            answer.headers = {{"x-korvane-install-id", id}};
            return answer;
        };
        Ask();
        // The second answer offers another id, which must not replace the first.
        EXPECT_EQ(service.installId.Get(), "first");
    }
    // The first request was built before an id was known, so its context leaves the member out
    // instead of sending it empty.
    EXPECT_EQ(BodyOf(0).Find("context")->Find("installId"), nullptr);
    EXPECT_EQ(TextAt(*BodyOf(1).Find("context"), "installId"), "first");
}

TEST_F(ClientTest, DecoratorsExtendContextAndMetaData) {
    struct Added : IContextDecorationProvider {
        explicit Added(const char* k, const char* v) : key(k), value(v) {}
        std::string GetKey() const override { return key; }
        std::string GetValue() const override { return value; }
        // An empty value, as for "club", leaves the key out of the context. The key of twice is
        // one that the context already has.
        const char *key, *value;
    } user("userId", "u1"), nothing("club", ""), twice("deviceUid", "x");
    struct Groups : IRequestMetaDataDecorator {
        explicit Groups(const char* k, const char* p) : key(k), pattern(p) {}
        std::string GetMetaDataKey() const override { return key; }
        Json GetMetaDataValue(std::string_view endPoint) const override { return endPoint; }
        std::vector<std::string> GetEndPoints() const override { return {pattern}; }
        // The patterns of first and second both fit "/profile/v1/get", but just the one registered
        // first adds its value. The pattern of other doesn't fit.
        const char *key, *pattern;
    } other("a", "/game/*/get"), first("b", "/profile/*/get"), second("c", "/profile/v1/*");
    RequestBuilder& builder = service.core.requestBuilder;
    for (const Added* added : {&user, &nothing}) builder.Register(*added);
    for (const Groups* groups : {&other, &first, &second}) builder.RegisterProvider(*groups);
    Ask();
    const Json body = BodyOf(0), context = *body.Find("context");
    EXPECT_EQ(TextAt(context, "userId"), "u1");
    EXPECT_EQ(TextAt(context, "versionCode"), "12");
    EXPECT_EQ(context.Find("club"), nullptr);
    EXPECT_EQ(TextAt(body, "a") + TextAt(body, "b") + TextAt(body, "c"), "none/profile/v1/getnone");
    builder.Register(twice);
    // Registering the repeated key goes through, and the clash shows when the next request is
    // built.
    EXPECT_THROW(Ask(), std::logic_error);
}

TEST_F(ClientTest, InteractiveRequestsPassTheOthers) {
    std::string done;
    std::vector<Fiber> fibers;
    std::string answered;  // one letter for each request that gets an answer
    service.web.answer = [&](const WebCall&) -> std::optional<WebAnswer> {
        // No answer means that the call goes on running. Each letter in answered lets one call
        // end, in the order in which they are asked.
        if (answered.empty()) return {};
        answered.pop_back();
        return Said(R"({"returnCode":0})");
    };
    const auto start = [&](char name, RequestPriority priority) {
        // The lambda captures nothing and takes all it needs as parameters, which are copied into
        // the routine. Captures would live in the lambda object, which is gone when the routine
        // resumes.
        const auto run = [](FakedService* to, std::string* told, char who,
                            RequestPriority when) -> Routine {
            auto request = to->requests.Create(Endpoints::GetProfile, {}, when);
            co_yield request.Execute();
            *told += who;
        };
        fibers.emplace_back(run(&service, &done, name, priority), FiberBucket::Manual);
    };
    const auto step = [&] {
        for (Fiber& fiber : fibers) fiber.Step();
    };
    for (const char name : {'a', 'b', 'c', 'd'}) start(name, RequestPriority::Default);
    step();
    // Default requests run one at a time, so "a" runs and "b", "c" and "d" wait.
    EXPECT_EQ(service.web.running, 1);
    start('i', RequestPriority::Interactive);
    step();
    // The interactive request doesn't wait for "a" and runs beside it.
    EXPECT_EQ(service.web.running, 2);
    // A request that ends while it waits must give up its place, or "c" and "d" would never get
    // their turn.
    fibers[1].Terminate();  // it was still waiting
    answered = "1";
    step();
    step();
    EXPECT_EQ(done, "a");
    EXPECT_EQ(service.web.running, 1) << "no other request starts during an interactive one";
    // Ending the interactive request frees the way, so the one that runs after the next step is
    // "c".
    fibers[4].Terminate();
    step();
    EXPECT_EQ(service.web.running, 1);
    answered = "11";
    // Enough steps for "c" to end and for "d" to start and end after it.
    for (int i = 0; i < 4; ++i) step();
    EXPECT_EQ(done, "acd");
    EXPECT_EQ(service.web.running, 0);
}

TEST_F(ClientTest, RequestsTimeOut) {
    service.web.answer = [](const WebCall&) { return std::nullopt; };
    // Interactive requests give up after 10 seconds, the others after 30.
    for (const auto& [priority, seconds] :
         {std::pair(RequestPriority::Interactive, 10), {RequestPriority::Default, 30}}) {
        auto request = service.requests.Create(Endpoints::GetProfile, {}, priority);
        Fiber fiber(request.Execute(), FiberBucket::Manual);
        fiber.Step();
        // For the interactive request this makes 9.9 seconds, still in time, and the 0.2 added
        // below make 10.1, which is too late.
        frameClock.unscaledTime += seconds - 0.1;
        EXPECT_TRUE(fiber.Step());
        frameClock.unscaledTime += 0.2;
        EXPECT_FALSE(fiber.Step());
        EXPECT_EQ(request.GetResponse().GetReturnCode(), ReturnCode::ClientConnectionError);
        EXPECT_EQ(request.GetResponse().GetErrorInfo(), "Client timeout. Request timed out...");
        EXPECT_EQ(service.web.running, 0) << "the request is cancelled";
    }
}

TEST_F(ClientTest, DeviceIsRegisteredBeforeTheFirstRequest) {
    struct Registrator : IClientDeviceRegistrator {
        Routine Register() override {
            ++calls;
            co_return;
        }
        int calls = 0;
    } registrator;
    service.core.cloudRequestRunner.SetDeviceRegistrator(registrator);
    Ask();
    EXPECT_EQ(registrator.calls, 1);
    // Once an install id is set, the next request goes out without registering the device again.
    service.installId.Set("id");
    Ask();
    EXPECT_EQ(registrator.calls, 1);
}

TEST_F(ClientTest, SendsTargetingParameters) {
    // The language code "en" is sent as the name "English" below.
    hostFacts.language = "en";
    struct Country : ITargetingParametersProvider {
        Json GetAdditionalTargetingParameters() const override {
            return Json::Table({{"countryCode", "DE"}});
        }
    } country;
    TargetingParametersHandler& handler = service.core.targetingParametersHandler;
    handler.RegisterTargetingParametersProvider(country);
    EXPECT_EQ(JsonSerializer::Encode(handler.GetTargetingParameters()),
              R"({"countryCode":"DE","currentLocale":"","deviceId":"device-7",)"
              R"("deviceLanguage":"English","localeCountryCode":"","secondsSinceInstall":60})");
    // The second registration is accepted, but then two providers give "countryCode", and that
    // throws when the parameters are put together.
    handler.RegisterTargetingParametersProvider(country);
    EXPECT_THROW(handler.GetTargetingParameters(), std::invalid_argument);
}

TEST_F(ClientTest, StoredAddressAppliesAfterARestart) {
    // The empty address comes second, to show that it brings back the default after another one
    // was stored.
    for (const char* stored : {"http://other", ""}) {
        service.core.changedCloudUrl.SetCloudUrl(stored);
        Ask();
        // The running core keeps the address that it started with.
        EXPECT_EQ(service.web.sent.back().url, "http://service/profile/v1/get");
        KorvaneGwsCoreSystem nextStart = service.MakeCore();
        // A new core has no provider that signs yet, and without one the request would throw.
        service.LetSign(nextStart);
        RequestFactory requests(nextStart.cloudRequestRunner);
        RunToEnd(requests.Create(Endpoints::GetProfile, {}).Execute());
        EXPECT_EQ(service.web.sent.back().url,
                  (*stored ? stored : "http://service") + std::string("/profile/v1/get"));
    }
}

TEST(EndpointWildcards, StandForOneWord) {
    const struct {
        // A star stands for exactly one word: not for two, as in "v1/a", and not for an empty one,
        // as in "//". The text around it has to match whole words, so "scheduled-features" isn't
        // "features", but the path may have more in front. A dot stands for itself.
        const char *endpoint, *pattern;
        bool fits;
    } cases[] = {
        {"/devices/v1/create-or-update", "/devices/*/create-or-update", true},
        {"/game/v1/features/get", "/game/*/features/*", true},
        {"/game/v3/scheduled-features/get", "/game/*/features/*", false},
        {"/old/game/v1/features/get", "/game/*/features/*", true},
        {"/game/v1/a/features/get", "/game/*/features/*", false},
        {"/game//features/get", "/game/*/features/*", false},
        {"/game/v1xfeatures", "/game/v1.features", false},
    };
    for (const auto& c : cases)
        EXPECT_EQ(EndpointWildcardMatcher::IsMatch(c.endpoint, c.pattern), c.fits) << c.endpoint;
}

TEST(ErrorMessages, HoldNoSecrets) {
    // The message for -12 leaves the body out, while an unknown code such as -16 shows it.
    EXPECT_EQ(ErrorMessages::GetErrorMessage(-12, "{}").find("{}"), std::string::npos);
    EXPECT_EQ(ErrorMessages::GetErrorMessage(-16, "{}"),
              "An unknown error return code (-16) was received - client/server logic error!\n{}");
    // The secrets are in a nested table, in a list and in a text that is cut off. The last one
    // isn't valid JSON, so removing them can't depend on parsing. The search is for "s3cr", so
    // that a part left over is found too.
    for (const char* body :
         {R"({"nonce":{"value":"s3cret"}})", R"({"user":[{"authSecret":"s3cret"}]})",
          R"({"a":1,"nonce":{"value":"s3cr)"})
        EXPECT_EQ(RemoveSecrets(body).find("s3cr"), std::string::npos) << body;
}
