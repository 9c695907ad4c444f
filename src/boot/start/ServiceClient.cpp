#include "ServiceClient.h"

#include "cloud/client/KorvaneRequest.h"
#include "engine/files/roots.h"
#include "engine/host/facts.h"
#include "engine/host/host.h"
#include "engine/web/game_service.h"
#include "engine/web/service_handshake.h"
#include "engine/web/web_form.h"
#include "foundation/console/commands.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/time/calendar_clock.h"
#include "foundation/time/clock.h"
#include "service/Service.h"

#include <chrono>
#include <thread>

namespace {
constexpr LogCategory serviceClientLog{"Service"};
constexpr double secondsBetweenChecks = 5, secondsToSendEvents = 10, secondsToFindService = 3;

WebCall MakeActionCall(const std::string& action, const std::string& words) {
    WebForm form;
    form.AddField("player", hostFacts.deviceId);
    form.AddField("action", action);
    form.AddField("words", words);
    return form.To("service:/do");
}

Routine Fetch(Commands& commands, IKorvaneRequest& requests, std::string address) {
    return requests.Run(
        {.url = std::move(address), .answerLimit = archiveLimit},
        [&commands](const IWebRequest* request) {
            if (!request) return commands.Fail("There was no answer in time");
            const WebAnswer& answer = request->Answer();
            if (answer.status == 0) return commands.Fail(answer.error);
            if (!answer.IsSuccess())
                return commands.Fail(Format("The server answered {0}", answer.status));
            PrintLine(Format("{0} bytes", answer.body.size()));
        });
}
}  // namespace

ServiceClient::ServiceClient(Host& host, std::string secret)
    : host_(host),
      service_(std::make_unique<Service>(Service::AllSubjects(), Service::Clients::OneGame)),
      secret_(std::move(secret)),
      frameEnded_(host.FrameEnded.Connect([this] { OnFrameEnd(); })) {
    gameService = {};
    gameService.isChosen = !host.ServiceAddress().empty();
}

ServiceClient::~ServiceClient() { gameService = {}; }

void ServiceClient::Start() {
    if (host_.ServiceAddress() == "none") return;
    gameService.isChosen ? ConnectToService() : StartOwnService();
}

void ServiceClient::StartOwnService() {
    gameService.address = service_->Start();
    runsOwnService_ = gameService.isReachable = !gameService.address.empty();
    Handshake::RequireHandshake(gameService.address, secret_);
    if (!runsOwnService_)
        Log::Warning(serviceClientLog, "The service can't start: no port is free");
}

// Waits up to 3 seconds for the service to answer, before any other requests are sent.
void ServiceClient::ConnectToService() {
    gameService.address = host_.ServiceAddress();
    Handshake::RequireHandshake(gameService.address, secret_);
    FindService();
    for (const double latest = RealTime() + secondsToFindService;
         !serviceCheck_->IsDone() && RealTime() < latest;) {
        WebRequest::WaitForService();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    FindService();
}

// ---------------------------------------------------------------- while the game runs
void ServiceClient::OnFrameEnd() {
    if (runsOwnService_) {
        gameService.isReachable = !service_->IsAway();
    } else if (!gameService.address.empty()) {
        FindService();
        UpdateServiceClock();
    }
}

// Checks regularly whether the service still answers. Others can end a service that the game has
// joined, or make it unreachable.
void ServiceClient::FindService() {
    if (serviceCheck_ && serviceCheck_->IsDone()) {
        const WebAnswer& answer = serviceCheck_->Answer();
        gameService.isReachable = answer.status != 0;
        if (answer.error == Handshake::wrongSecretsError)
            Log::Warning(serviceClientLog,
                         "The game runs without a service, because the one at {0} doesn't know "
                         "the secrets in \"{1}/secrets.json\"",
                         std::exchange(gameService.address, ""), fileRoots.configuration);
        serviceCheck_.reset();
    }
    if (serviceCheck_ || WebTime() < nextCheckAt_) return;
    nextCheckAt_ = WebTime() + secondsBetweenChecks;
    serviceCheck_ = std::make_unique<WebRequest>(WebCall{.url = "service:/here"});
}

// Keeps the service's clock in step with the game's.
void ServiceClient::UpdateServiceClock() {
    const TimeSpan ahead = CalendarOffset::Get();
    if (!gameService.isReachable || ahead == sentClockOffset_) return;
    sentClockOffset_ = ahead;
    clock_ = std::make_unique<WebRequest>(MakeActionCall("Clock", std::to_string(ahead.Seconds())));
}

// ---------------------------------------------------------------- commands
void ServiceClient::AddCommands(IKorvaneRequest& requests, std::function<bool()> isGameTelling,
                                FollowUp followUp) {
    isSendingAnalytics_ = std::move(isGameTelling);
    followUp_ = std::move(followUp);
    Commands& commands = host_.GetCommands();
    for (const ServiceAction& action : service_->Actions())
        action.addTo(commands, [this, name = action.name](std::string words) {
            return Send(name, std::move(words));
        });
    commands.Add("Web.Get", "Downloads from an address, and prints the number of bytes",
                 {{"address"}}, [&commands, &requests](std::string address) {
                     return Fetch(commands, requests, std::move(address));
                 });
}

Routine ServiceClient::Send(std::string action, std::string words) {
    Commands& commands = host_.GetCommands();
    if (gameService.address.empty()) co_return commands.Fail("The game runs without a service");
    const double latest = WebTime() + secondsToSendEvents;
    while (action == "Print" && isSendingAnalytics_() && WebTime() < latest) co_yield NextStep;
    const WebRequest request(MakeActionCall(action, words));
    while (!request.IsDone()) co_yield NextStep;
    const WebAnswer& answer = request.Answer();
    if (answer.status == 0)
        co_return commands.Fail(Format("The service doesn't answer: {0}", answer.error));
    if (!answer.IsSuccess()) co_return commands.Fail(answer.body);
    if (!answer.body.empty()) PrintLine(answer.body);
    nextCheckAt_ = 0;  // check at once, because the action may have been "Away"
    if (const Routine rest = followUp_(action, words)) co_yield rest;
}
