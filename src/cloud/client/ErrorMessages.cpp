#include "ErrorMessages.h"

#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"

#include <algorithm>

namespace {
struct ReturnCodeRow {
    int code;
    const char *name, *message;  // a null message means the general one
};

constexpr ReturnCodeRow returnCodes[] = {
    {1, "NoErrorAlreadyLatestVersion", nullptr},
    {0, "NoError", nullptr},
    {-1, "UnexpectedError", "Unexpected error received from server:\n"},
    {-2, "UnexpectedMongoDbError", "Unexpected mongodb related error received from server:\n"},
    {-3, "InvalidDeviceInContext",
     "An invalid device was specified in context - client logic error!\n"},
    {-4, "InvalidUserInContext",
     "An invalid user was specified in context - client logic error!\n"},
    {-5, "MissingDeviceInContext", "Device was missing from the context - client logic error!\n"},
    {-6, "MissingUserInContext", "User was missing from the context - client logic error!\n"},
    {-7, "InvalidOrMissingDataInBody",
     "Something was missing from the request body - client logic error!\n"},
    {-8, "NotLatestVersion", "Not latest version error received from server:\n"},
    {-9, "ValidationError", "Validation error received from server:\n"},
    {-10, "AuthenticationFailed", nullptr},
    {-11, "AuthenticationFailedInvalidNonce", nullptr},
    {-12, "AuthenticatedDataNotAllowed",
     "Tried to access data not available for the authenticated user/device - client logic "
     "error!\n"},
    {-13, "InvalidFacebookAccessToken", "Facebook access token was invalid:\n"},
    {-14, "ExternalConnectionError",
     "The server was unable to reach an external source from the server:\n"},
    {-15, "TimedOut", "Task timed out on server:\n"},
    {-18, "NotAllowedOperation",
     "The current state of the object does not allow this operation:\n"},
    {-19, "ProfileMissing", nullptr},
    {-20, "Incompatible", nullptr},
    {-21, "ExternalIDMigrationConflict", nullptr},
    {-404, "NotFound", nullptr},
    {-1000, "DevelopmentNotImplemented",
     "Something was not implemented on the server - client logic error!\n"},
    {-10000, "ClientConnectionError", "Client side connection error. No response received.\n"},
};
constexpr int noBodyReturnCode = -12;

const ReturnCodeRow* FindReturnCode(int code) {
    const auto* const found = std::ranges::find(returnCodes, code, &ReturnCodeRow::code);
    return found == std::end(returnCodes) ? nullptr : found;
}

constexpr std::string_view secretMembers[] = {"nonce", "authSecret", "accessToken"};

Json MaskSecrets(const Json& value) {
    if (value.Is() == Json::Kind::List) {
        std::vector<Json> items;
        for (const Json& item : value.Items()) items.push_back(MaskSecrets(item));
        return Json::List(std::move(items));
    }
    if (value.Is() != Json::Kind::Table) return value;
    std::vector<Json::Member> members;
    for (const auto& [name, member] : value.Members())
        members.push_back(
            {name, std::ranges::count(secretMembers, name) ? Json("***") : MaskSecrets(member)});
    return Json::Table(std::move(members));
}
}  // namespace

std::string ErrorMessages::NameOf(int returnCode) {
    const ReturnCodeRow* const row = FindReturnCode(returnCode);
    return row ? row->name : std::to_string(returnCode);
}

std::string ErrorMessages::GetErrorMessage(int returnCode, std::string_view resultText) {
    const ReturnCodeRow* const row = FindReturnCode(returnCode);
    std::string message =
        row && row->message
            ? row->message
            : Format(
                  "An unknown error return code ({0}) was received - client/server logic error!\n",
                  NameOf(returnCode));
    return returnCode == noBodyReturnCode ? message : message.append(resultText);
}

std::string RemoveSecrets(const std::string& body) {
    if (const auto tree = JsonSerializer::Decode<Json>(body))
        return JsonSerializer::Encode(MaskSecrets(*tree));
    std::size_t end = body.size();  // an answer that was cut short may hold part of a secret
    for (const std::string_view name : secretMembers) end = std::min(end, body.find(name));
    return body.substr(0, end);
}
