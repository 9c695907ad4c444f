#include "ServedAttribution.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "engine/web/web_request_factory.h"
#include "foundation/files/hash.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/numbers.h"

// The maximum number of unsent messages. If there is no network for days, the oldest ones are
// dropped.
static constexpr std::size_t maxWaitingMessages = 200;

std::string AttributionMessage::Signature(std::string_view secret, std::string_view body) {
    return ToHex(ComputeHmac(HashKind::Sha256, secret, body));
}

void AttributionMessage::Members(MemberList& m) {
    m("name", name);
    m("value", value);
    m("properties", properties);
}

ServedAttribution::ServedAttribution(IWebRequestFactory& web,
                                     IApplicationLifeCycleEvents& lifeCycle)
    : web_(web),
      bootCompleted_(lifeCycle.BootCompleted.Connect([this] {
          hasBooted_ = true;
          SendWaiting();
      })),
      playerDeleted_(KorvanePlayerPrefs::PlayerDeleted.Connect([this](const DeletedPlayer&) {
          waiting_ = {};
          storage_.Delete();
      })) {}

void ServedAttribution::SetCredentials(const std::string& apiKey, const std::string& apiSecret) {
    apiKey_ = apiKey;
    apiSecret_ = apiSecret;
}

void ServedAttribution::Event(const std::string& name, const ExternalValue& value) {
    std::vector<std::string>& all = waiting_.messages;
    all.push_back(JsonSerializer::Encode(AttributionMessage{name, ToText(value), properties_}));
    if (all.size() > maxWaitingMessages) all.erase(all.begin());
    storage_.Save(waiting_);
    SendWaiting();
}

void ServedAttribution::SendWaiting() {
    if (hasBooted_ && sending_.IsTerminated()) sending_.Start(SendAll());
}

// Sends one message after the other. If one can't be sent now, it's sent with the next event, or
// after the next start of the game. Messages that the service refuses are dropped.
Routine ServedAttribution::SendAll() {
    std::vector<std::string>& all = waiting_.messages;
    while (!all.empty()) {
        const std::string message = all.front();
        const auto request =
            web_.CreateRequest({.url = "service:/attribution/event",
                                .body = message,
                                .headers = {{AttributionMessage::keyHeader, apiKey_},
                                            {AttributionMessage::signatureHeader,
                                             AttributionMessage::Signature(apiSecret_, message)}}});
        while (!request->IsDone()) co_yield NextStep;
        const WebAnswer& answer = request->Answer();
        const bool isRefused = answer.status >= 400 && answer.status < 500;
        if (!answer.IsSuccess() && !isRefused) co_return;
        if (const auto worth = ReadNumber<int>(answer.body); worth && !isRefused)
            conversionValueUpdated_(*worth);
        if (!all.empty() && all.front() == message) all.erase(all.begin());
        storage_.Save(waiting_);
    }
}
