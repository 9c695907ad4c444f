// What the game asks of customer support. Each answer is applied as soon as it is there; a failure
// changes nothing and stands in the outcome.
#pragma once
#include "IConversations.h"
#include "cloud/requests/CloudResponse.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <optional>

struct IRequestFactory;

namespace support {
struct IUnreadMessages;

// What the player reads where nobody answers.
std::string NobodyCanBeReached();

struct Outcome {
    int returnCode = ReturnCode::UnexpectedError;
    std::string errorInfo;
    bool WasSuccessful() const { return returnCode >= 0; }
    // The service's own words, if it has said any.
    std::string WhatWentWrong() const;
};
using CloudAnswer = EnumeratorResult<Outcome>;

class SupportCloud {
public:
    SupportCloud(IRequestFactory& requestFactory, IConversations& conversations,
                 IUnreadMessages& unreadMessages)
        : requestFactory_(requestFactory),
          conversations_(conversations),
          unreadMessages_(unreadMessages) {}

    Routine GetAll(CloudAnswer outcome);
    Routine Submit(SubmitMessageData message, Json metaData, CloudAnswer outcome);
    Routine SetRead(CloudAnswer outcome);
    Routine CheckUnread(CloudAnswer outcome);
    // What was given away now, or to this device before. Asked again it says the same.
    Routine ClaimMessageAttachments(std::string messageId, std::vector<std::string> attachmentNames,
                                    CloudAnswer outcome,
                                    EnumeratorResult<std::vector<ItemAmount>> claimedAttachments);
    Routine ApplyBackup(std::string messageId, CloudAnswer outcome);
    Routine DismissBackup(std::string messageId, CloudAnswer outcome);
    // None unless it was successful.
    Routine GetUploadParameters(CloudAnswer outcome,
                                EnumeratorResult<std::optional<ImageUploadParameters>> parameters);

private:
    IRequestFactory& requestFactory_;
    IConversations& conversations_;
    IUnreadMessages& unreadMessages_;
};
}  // namespace support
