#include "CloudResponseEvents.h"

#include "CloudRequestLog.h"
#include "ErrorMessages.h"
#include "cloud/requests/UserRecords.h"

void CloudResponseEvents::HandleResponse(const CloudResponse& response, std::string_view endpoint) {
    if (const auto& data = response.Data) {
        if (data->Nonce && !data->Nonce->Session.empty() && !data->Nonce->Value.empty())
            state_.SetNonce(data->Nonce->Session, data->Nonce->Value);
        if (!data->MetaData.Members().empty()) MetaDataReceived.Raise(data->MetaData, endpoint);
        if (data->ServerTime) {
            state_.SetServerTime(data->ServerTime);
            ServerTimeUpdated.Raise(data->ServerTime);
        }
    }
    const int code = response.GetReturnCode();
    if (code >= 0) return;
    // Other code handles these, so they aren't logged as errors.
    if (code == ReturnCode::NotLatestVersion || code == ReturnCode::Incompatible ||
        response.GetErrorInfo() == accountDeletedError)
        return Log::Info(cloudRequestLog, "{0} - {1}", endpoint, ErrorMessages::NameOf(code));
    const std::string message = ErrorMessages::GetErrorMessage(code, RemoveSecrets(response.Body));
    if (code == ReturnCode::AuthenticationFailedInvalidNonce)
        Log::Info(cloudRequestLog, "{0} - {1}", endpoint, message);
    else
        Log::Error(cloudRequestLog, "{0} - {1}", endpoint, message);
}
