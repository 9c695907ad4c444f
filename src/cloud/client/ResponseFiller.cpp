#include "ResponseFiller.h"

#include "engine/web/game_service.h"
#include "engine/web/web_request.h"
#include "foundation/fibers/thread_enumerator.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"

namespace {
constexpr std::size_t longBodySize = 100'000;  // parsing it would take too long for a frame

struct ErrorBody {
    int returnCode;
    std::string errorInfo;

    void Members(MemberList& m) {
        m("returnCode", returnCode);
        m("errorInfo", errorInfo);
    }
};

// Null if the body isn't a table.
Json ParseBody(const std::string& body) {
    const auto tree = JsonSerializer::Decode<Json>(body);
    return tree && tree->Is() == Json::Kind::Table ? *tree : Json();
}
}  // namespace

std::string ResponseFiller::BodyWithError(int returnCode, std::string errorInfo) {
    return JsonSerializer::Encode(ErrorBody{returnCode, std::move(errorInfo)});
}

std::string ResponseFiller::BodyOf(const WebAnswer* answer) {
    constexpr int noConnection = ReturnCode::ClientConnectionError;
    if (!answer) return BodyWithError(noConnection, "Client timeout. Request timed out...");
    if (!answer->error.empty()) return BodyWithError(noConnection, answer->error);
    if (!answer->IsSuccess())
        return BodyWithError(noConnection, Format("HTTP status {0}", answer->status));
    if (answer->body.empty())
        return BodyWithError(ReturnCode::UnexpectedError, "Unexpected error...");
    return answer->body;
}

Routine ResponseFiller::FillResponse(EnumeratorResult<CloudResponse> response, std::string body,
                                     std::function<void(const Json& body)> readResult) {
    EnumeratorResult<Json> tree;
    if (body.size() < longBodySize || webTimeFollowsFrames)
        tree.value = ParseBody(body);
    else
        co_yield ThreadEnumerator().Run([tree, body]() mutable { tree.value = ParseBody(body); });

    response.value = {.Body = std::move(body)};
    if (tree.value.Is() == Json::Kind::Table)
        JsonSerializer::ApplyHashtableToObject(response.value.Data.emplace(), tree.value);
    if (readResult) readResult(tree.value);
}
