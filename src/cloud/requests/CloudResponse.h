// The service's answer to a request. There always is one: time-outs and missing credentials also
// have return codes.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"

#include <optional>

// Only the return codes that are used by name. The service may return others. If it answers any
// request with AuthenticationFailed, GwsAuthenticationFailedMonitor signs the player out.
namespace ReturnCode {
inline constexpr int NoErrorAlreadyLatestVersion = 1, NoError = 0, UnexpectedError = -1,
                     InvalidOrMissingDataInBody = -7, NotLatestVersion = -8, ValidationError = -9,
                     AuthenticationFailed = -10, AuthenticationFailedInvalidNonce = -11,
                     InvalidFacebookAccessToken = -13, NotAllowedOperation = -18,
                     ProfileMissing = -19, Incompatible = -20, ExternalIDMigrationConflict = -21,
                     NotFound = -404, DevelopmentNotImplemented = -1000,
                     ClientConnectionError = -10000;
}

// The members that any response may have, besides those of its result.
struct CloudResponseObject {
    struct NonceData {
        std::string Session, Value;

        void Members(MemberList& m) {
            m("session", Session);
            m("value", Value);
        }
    };

    std::int64_t ServerTime = 0;  // seconds since 1970 by the service's clock; 0 if missing
    Json MetaData;
    std::optional<NonceData> Nonce;
    int ReturnCode = ReturnCode::UnexpectedError;
    std::string ErrorInfo = "errorInfo was not available in response data";

    void Members(MemberList& m) {
        m("time", ServerTime);
        m("metaData", MetaData);
        m("nonce", Nonce);
        m("returnCode", ReturnCode);
        m("errorInfo", ErrorInfo);
    }
};

struct CloudResponse {
    std::string Body;                         // as it was received
    std::optional<CloudResponseObject> Data;  // missing if the body isn't a table

    int GetReturnCode() const { return Data ? Data->ReturnCode : ReturnCode::UnexpectedError; }
    bool WasSuccessful() const { return GetReturnCode() >= 0; }
    std::string GetErrorInfo() const {
        return Data ? Data->ErrorInfo : "No response data available - errorInfo not available";
    }
};
