/*
 * Waits for permission to send, posts the signed text and waits for the answer, one frame at a
 * time. The outcome reaches the caller through the shared code: the collector's own number,
 * UnexpectedResponse for an answer without one, or ClientConnectionError if the request failed.
 */
#include "UploadRequestRunner.h"

#include "analytics/events/AnalyticsLog.h"
#include "foundation/records/json_serializer.h"
#include "persistence/store/IInstallId.h"

#include <algorithm>

using analytics::ReturnCode;

namespace {
constexpr int secondsToWait = 60;

ReturnCode ReadCode(std::string_view text) {
    const auto answer = JsonSerializer::Decode<Json>(text);
    const Json* const code = answer ? answer->Find("rc") : nullptr;
    if (!code || (code->Is() != Json::Kind::Integer && code->Is() != Json::Kind::Number))
        return ReturnCode::UnexpectedResponse;
    // Clamped first, because casting a double that doesn't fit into an int is undefined: 1e12
    // becomes 1000000000.
    return ReturnCode(int(std::clamp(code->Number(), -1e9, 1e9)));
}
}  // namespace

// The signature covers the exact body, so the text mustn't change between this call and sending.
// The unknown id stands in both without an installId_ and while that has no value yet.
WebHeaders UploadRequestRunner::HeadersFor(const std::string& body) const {
    const std::string unknown(analytics::unknownInstallId);
    return {
        {"Content-Type", "application/json"},
        {"x-korvane-analytics-bundle-identifier", data_.PackageName},
        {"x-korvane-analytics-app-version-name", data_.VersionName},
        {"x-korvane-analytics-app-version-code", std::to_string(data_.VersionCode)},
        {analytics::secretIdHeader, std::string(analytics::secretId)},
        {analytics::signatureHeader, analytics::Signature(data_.Secret, body)},
        {analytics::installIdHeader, installId_ ? installId_->Get().value_or(unknown) : unknown}};
}

Routine UploadRequestRunner::Upload(std::string url, std::string jsonText,
                                    EnumeratorResult<ReturnCode> code) const {
    while (!canUpload_()) co_yield NextStep;
    WebCall call{.url = url + data_.AppId, .headers = HeadersFor(jsonText)};
    // Moved only after HeadersFor has signed it; the other way round, the signature would be made
    // from a moved-out string.
    call.body = std::move(jsonText);
    call.timeout = secondsToWait;
    const auto request = web_.CreateRequest(std::move(call));
    while (!request->IsDone()) co_yield NextStep;
    const WebAnswer& answer = request->Answer();
    if (answer.IsSuccess()) {
        Log::Info(
            analyticsLog,
            "KorvaneAnalytics/EventStore/UploadEventsInternal - environment={0}, Response={1}",
            environment_, answer.body);
        code.value = ReadCode(answer.body);
    } else {
        // A status of 0 means that there's no status to show, so the error text is logged instead.
        Log::Info(analyticsLog,
                  "KorvaneAnalytics/EventStore/UploadEventsInternal - No response. "
                  "environment={0}, Error={1}",
                  environment_, answer.status ? Format("status {0}", answer.status) : answer.error);
        code.value = ReturnCode::ClientConnectionError;
    }
}
