#include "CloudRequestRunner.h"

#include "CloudRequestLog.h"
#include "CloudResponseEvents.h"
#include "EndpointWildcardMatcher.h"
#include "ErrorMessages.h"
#include "RequestBuilder.h"
#include "ResponseFiller.h"
#include "cloud/requests/IAuthenticationProviderRepository.h"
#include "cloud/requests/RequestSignature.h"
#include "engine/web/game_service.h"
#include "engine/web/web_request_factory.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/type_name.h"
#include "persistence/store/IInstallId.h"

Routine CloudRequestRunner::ExecuteRequest(CloudCall call,
                                           EnumeratorResult<CloudResponse> response) {
    if (gameService.IsDisabled()) {
        co_yield NextStep;  // a caller that retries in a loop mustn't block the frame
        co_yield FailWithoutSending(call, response, ReturnCode::ClientConnectionError,
                                    "The game plays without a service");
        co_return;
    }
    if (deviceRegistrator_ && !CanBeProcessed(call.endpoint))
        co_yield deviceRegistrator_->Register();
    const std::string priority(NameOfChoice(call.priority));
    Log::Info(cloudRequestLog, "Starting request for '{0}' with priority '{1}'", call.endpoint,
              priority);
    if (!CanBeSigned(call)) {
        Log::Warning(cloudRequestLog,
                     "Authentication unavailable for endpoint '{0}'. '{1}' is required for this "
                     "endpoint!",
                     call.endpoint, NameOfChoice(call.mode));
        co_yield FailWithoutSending(call, response, ReturnCode::AuthenticationFailed,
                                    "Authentication unavailable, request aborted...");
        co_return;
    }
    Log::Info(cloudRequestLog, "Request '{0}' entering queue with priority '{1}'", call.endpoint,
              priority);
    const RequestQueue::Place place = queue_.Enter(call.priority);
    co_yield OnExit([this, place] { queue_.Leave(place); });
    while (!queue_.IsNext(place)) co_yield NextStep;
    Log::Info(cloudRequestLog, "Request '{0}' completed queue with priority '{1}'", call.endpoint,
              priority);
    co_yield Attempt(call, response);
    if (response.value.GetReturnCode() != ReturnCode::AuthenticationFailedInvalidNonce) co_return;
    Log::Info(cloudRequestLog, "Retrying request {0}", call.endpoint);
    co_yield Attempt(call, response);
}

// Fails without sending anything or raising any events.
Routine CloudRequestRunner::FailWithoutSending(const CloudCall& call,
                                               EnumeratorResult<CloudResponse> response,
                                               int returnCode, std::string why) {
    return ResponseFiller::FillResponse(
        response, ResponseFiller::BodyWithError(returnCode, std::move(why)), call.readResult);
}

bool CloudRequestRunner::CanBeSigned(const CloudCall& call) const {
    return call.mode == AuthenticationMode::None ||
           services_.authenticationProviders.GetAuthenticationProvider(call.mode).IsAvailable();
}

bool CloudRequestRunner::CanBeProcessed(std::string_view endpoint) const {
    return EndpointWildcardMatcher::IsMatch(endpoint, "/devices/*/create-or-update") ||
           services_.installId.IsSet();
}

static void LogOutcome(std::string_view endpoint, const CloudResponse& got) {
    const std::string code = ErrorMessages::NameOf(got.GetReturnCode());
    if (got.WasSuccessful())
        Log::Info(cloudRequestLog,
                  "Request '{0}' completed with success, response return code: '{1}'", endpoint,
                  code);
    else
        Log::Info(cloudRequestLog,
                  "Request '{0}' completed with failure, response return code: '{1}', error: '{2}'",
                  endpoint, code, got.GetErrorInfo());
}

Routine CloudRequestRunner::Attempt(CloudCall call, EnumeratorResult<CloudResponse> response) {
    const std::string url = configuration_.Host + std::string(call.endpoint);
    const Json body = services_.requestBuilder.GetRequestBody(call.parameters, call.endpoint);
    OnRequestStarted.Raise({url, body});
    const SentRequest request = Send(call, url, JsonSerializer::Encode(body));
    co_yield WaitFor(request, TimeoutFor(call.priority));
    const WebAnswer* const answer = request->IsDone() ? &request->Answer() : nullptr;
    if (answer) StoreInstallId(*answer);
    co_yield ResponseFiller::FillResponse(response, ResponseFiller::BodyOf(answer),
                                          call.readResult);

    const CloudResponse& got = response.value;
    OnHeadersReceived.Raise({url, got, answer ? answer->headers : WebHeaders()});
    LogOutcome(call.endpoint, got);
    services_.responseEvents.HandleResponse(got, call.endpoint);
}

// Enough for the player's document, and for support messages that contain a backup of it.
static constexpr std::size_t maxDocumentSize = 64 << 20;

// Signs exactly the bytes that are sent, if the endpoint needs a signature.
CloudRequestRunner::SentRequest CloudRequestRunner::Send(const CloudCall& call, std::string url,
                                                         std::string body) {
    WebHeaders headers = {{"Content-Type", "application/json"}};
    if (call.mode != AuthenticationMode::None) {
        const std::string secret =
                              services_.authenticationProviders.GetAuthenticationProvider(call.mode)
                                  .GetSecretPart(),
                          nonce = services_.state.GetNonceValue();
        const RequestSignature signature{secret, configuration_.SharedGameSecret, nonce};
        headers.emplace_back(RequestSignature::header, signature.Calculate(call.endpoint, body));
    }
    return services_.web.CreateRequest(
        {.url = std::move(url),
         .body = std::move(body),
         .headers = std::move(headers),
         .timeout = 2 * int(TimeoutFor(call.priority)),  // longer than WaitFor waits
         .answerLimit = maxDocumentSize});
}

double CloudRequestRunner::TimeoutFor(RequestPriority priority) const {
    return priority == RequestPriority::Interactive
               ? configuration_.interactiveRequestTimeoutInSeconds
               : configuration_.defaultRequestTimeoutInSeconds;
}

Routine CloudRequestRunner::WaitFor(SentRequest request, double seconds) {
    const double end = WebTime() + seconds;
    while (!request->IsDone() && WebTime() < end) co_yield NextStep;
}

void CloudRequestRunner::StoreInstallId(const WebAnswer& answer) {
    if (services_.installId.IsSet()) return;
    if (const std::string* const id = FindHeader(answer.headers, "x-korvane-install-id"))
        services_.installId.Set(*id);
}
