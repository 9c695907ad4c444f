#include "SupportCloud.h"

#include "Conversations.h"
#include "UnreadMessages.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/SharedRecords.h"
#include "ui/languages/L.h"

namespace support {
std::string GetConnectionErrorText() {
    return L::Get(
        "It was not possible to complete the request at this time, please check your internet "
        "connection or try again later.");
}

std::string Outcome::GetErrorText() const {
    if (returnCode == ReturnCode::ClientConnectionError) return GetConnectionErrorText();
    return errorInfo.empty() ? L::Get("Something went wrong") : errorInfo;
}

// apply returns false if the result is incomplete, which then counts as a failure.
template <class E, class Apply>
static Routine SendRequest(IRequestFactory* requestFactory, E endpoint,
                           typename E::Parameters parameters, CloudAnswer outcome, Apply apply) {
    auto request = requestFactory->Create(endpoint, parameters);
    co_yield request.Execute();
    const CloudResponse& response = request.GetResponse();
    outcome.value = {response.GetReturnCode(), response.GetErrorInfo()};
    if (outcome.value.WasSuccessful() && !apply(request.GetResult()))
        outcome.value = {ReturnCode::UnexpectedError, ""};
}

template <class E> static Routine SendCommand(IRequestFactory* requestFactory, E endpoint,
                                              typename E::Parameters parameters,
                                              CloudAnswer outcome) {
    return SendRequest(requestFactory, endpoint, std::move(parameters), std::move(outcome),
                       [](const auto&) { return true; });
}

Routine SupportCloud::GetAll(CloudAnswer outcome) {
    return SendRequest(&requestFactory_, Endpoints::UserSupportConversationsGetAll, {}, outcome,
                       [this](const UserSupportMessagesResult& result) {
                           if (!result.Messages) return false;
                           conversations_.Set({{result.Messages->begin(), result.Messages->end()}});
                           return true;
                       });
}

Routine SupportCloud::Submit(SubmitMessageData message, Json metaData, CloudAnswer outcome) {
    const auto orNone = [](std::string& text) {
        return text.empty() ? std::nullopt : std::optional(std::move(text));
    };
    return SendCommand(&requestFactory_, Endpoints::UserSupportConversationsSubmit,
                       {{.Body = std::move(message.Message),
                         .SenderEmail = std::move(message.Email),
                         .SenderName = std::move(message.Name),
                         .Context = orNone(message.Context),
                         .FileAttachments = std::move(message.Files),
                         .Meta = std::move(metaData)}},
                       outcome);
}

Routine SupportCloud::SetRead(CloudAnswer outcome) {
    return SendCommand(&requestFactory_, Endpoints::UserSupportConversationsSetConversationsRead,
                       {}, outcome);
}

Routine SupportCloud::CheckUnread(CloudAnswer outcome) {
    return SendRequest(&requestFactory_, Endpoints::UserSupportConversationCheckUnread, {}, outcome,
                       [this](const UserSupportConversationCheckUnreadResult& result) {
                           if (!result.Messages) return false;
                           unreadMessages_.SetNewMessagesAvailable(
                               {result.Messages->begin(), result.Messages->end()});
                           return true;
                       });
}

Routine SupportCloud::ClaimMessageAttachments(
    std::string messageId, std::vector<std::string> attachmentNames, CloudAnswer outcome,
    EnumeratorResult<std::vector<ItemAmount>> claimedAttachments) {
    return SendRequest(&requestFactory_, Endpoints::UserSupportConversationsClaimAttachments,
                       {std::move(messageId), std::move(attachmentNames)}, outcome,
                       [this, claimedAttachments](const auto& result) {
                           if (!result.ClaimedAttachments) return false;
                           claimedAttachments.value =
                               AttachmentsConverter::ConvertToFilteredItemAmounts(
                                   *result.ClaimedAttachments, conversations_);
                           return true;
                       });
}

Routine SupportCloud::ApplyBackup(std::string messageId, CloudAnswer outcome) {
    return SendCommand(&requestFactory_, Endpoints::UserSupportConversationsApplyBackup,
                       {std::move(messageId)}, outcome);
}

Routine SupportCloud::DismissBackup(std::string messageId, CloudAnswer outcome) {
    return SendCommand(&requestFactory_, Endpoints::UserSupportConversationsDismissBackup,
                       {std::move(messageId)}, outcome);
}

Routine SupportCloud::GetUploadParameters(
    CloudAnswer outcome, EnumeratorResult<std::optional<ImageUploadParameters>> parameters) {
    return SendRequest(&requestFactory_,
                       Endpoints::UserSupportConversationsGeneratePartialUploadRequest, {}, outcome,
                       [parameters](const auto& result) {
                           parameters.value = result.Result;
                           return result.Result.has_value();
                       });
}
}  // namespace support
