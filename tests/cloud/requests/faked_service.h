// The real client of the service, with a fake web. A module's test sets what the service answers,
// and looks at what it was asked:
//
//   FakedService service;
//   service.Answer(Endpoints::GetTeam, {.Team = team});
//   Teams teams(service.requests);
//   RunToEnd(teams.Load());
//   EXPECT_EQ(service.LastRequest(Endpoints::GetTeam).TeamId, "7");
//
// All other requests succeed with an empty result.
#pragma once
#include "boot/constants/IConstantsProvider.h"
#include "cloud/client/KorvaneGwsCoreSystem.h"
#include "cloud/requests/fake_web.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/build_properties.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/IInstallTime.h"
#include "persistence/store/InstallId.h"
#include "persistence/store/opened_store.h"

#include <map>

// Steps the routine until it ends.
inline void RunToEnd(Routine routine) {
    Fiber fiber(std::move(routine), FiberBucket::Manual);
    for (int steps = 0; fiber.Step(); ++steps)
        if (steps == 10'000) throw std::runtime_error("This routine waits for ever");
}

struct FakedService {
    enum class Signs { Nobody, Everybody };  // Nobody: the test registers its own providers

    explicit FakedService(Signs signs = Signs::Everybody) {
        web.answer = [this](const WebCall& call) { return AnswerTo(call); };
        if (signs == Signs::Everybody) LetSign(core);
    }

    // A new client, as after a restart of the game. It finds what was stored.
    KorvaneGwsCoreSystem MakeCore() {
        return {installTime_, device, buildProperties_, installId, constants_, web};
    }
    void LetSign(KorvaneGwsCoreSystem& client) const {
        for (const Signer& signer : signers_)
            client.authenticationProviderRepository.Register(signer);
    }

    template <class P, class R> void Answer(const Endpoint<P, R>& endpoint,
                                            const typename Endpoint<P, R>::Result& result,
                                            int returnCode = 0) {
        Json body = JsonSerializer::ObjectToHashtable(result);
        body.Set("returnCode", returnCode);
        answers_[url + std::string(endpoint.path)] = JsonSerializer::Encode(body);
    }

    // The parameters of the latest request to this endpoint. Throws if there was none.
    template <class P, class R> P LastRequest(const Endpoint<P, R>& endpoint) const {
        for (auto call = web.sent.rbegin(); call != web.sent.rend(); ++call)
            if (call->url == url + std::string(endpoint.path))
                return JsonSerializer::Decode<P>(call->body.value()).value();
        throw std::runtime_error("There was no request to " + std::string(endpoint.path));
    }

    static constexpr const char* url = "http://service";

private:
    struct Signer : IAuthenticationProvider {
        explicit Signer(AuthenticationMode given) : mode(given) {}
        AuthenticationMode GetAuthorizationMode() const override { return mode; }
        bool IsAvailable() const override { return true; }
        std::string GetSecretPart() const override { return "secret"; }
        const AuthenticationMode mode;
    };
    struct BuildConstants : IConstantsProvider {
        const std::optional<std::string>& GetConstantValue(std::string_view name) const override {
            return name == "CLOUD_URL" ? address : secret;
        }
        std::optional<std::string> FindConstantValue(std::string_view name) const override {
            return GetConstantValue(name);
        }
        const std::optional<std::string> address = url, secret = "abcde";
    };
    struct FixedInstallTime : IInstallTime {
        std::int64_t GetSecondsSinceFirstInstall() const override { return 60; }
    };
    struct TestDevice : ISystemInfo {
        std::string GetDeviceId() const override { return "device-7"; }
        std::string GetVersionCode() const override { return "12"; }
        std::string GetVersionName() const override { return "1.2"; }
        std::string GetPackageName() const override { return "tailor"; }
    };

    WebAnswer AnswerTo(const WebCall& call) const {
        const auto found = answers_.find(call.url);
        return {.status = 200,
                .body = found == answers_.end() ? R"({"returnCode":0})" : found->second};
    }

    const Signer signers_[3] = {Signer(AuthenticationMode::DeviceRegistration),
                                Signer(AuthenticationMode::Device),
                                Signer(AuthenticationMode::User)};
    BuildConstants constants_;
    FixedInstallTime installTime_;
    BuildProperties buildProperties_;
    std::map<std::string, std::string> answers_;  // by address

public:
    OpenedStore store;
    FakeWeb web;
    TestDevice device;
    InstallId installId;
    KorvaneGwsCoreSystem core = MakeCore();
    RequestFactory requests{core.cloudRequestRunner};
};
