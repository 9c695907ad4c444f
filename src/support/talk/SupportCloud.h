// Requests to customer support. Each answer is applied as soon as it arrives. A failure changes
// nothing, and is returned in outcome.
#pragma once
#include "IConversations.h"
#include "cloud/requests/CloudResponse.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <optional>

struct IRequestFactory;

namespace support {
struct IUnreadMessages;

// The text for players if the service can't be reached.
std::string GetConnectionErrorText();

struct Outcome {
    int returnCode = ReturnCode::UnexpectedError;
    std::string errorInfo;
    bool WasSuccessful() const { return returnCode >= 0; }
    // The text for players: the service's own words, if it has sent any.
    std::string GetErrorText() const;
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
    // Returns what was given now, or to this device before. Repeating the request gives the same
    // result.
    Routine ClaimMessageAttachments(std::string messageId, std::vector<std::string> attachmentNames,
                                    CloudAnswer outcome,
                                    EnumeratorResult<std::vector<ItemAmount>> claimedAttachments);
    Routine ApplyBackup(std::string messageId, CloudAnswer outcome);
    Routine DismissBackup(std::string messageId, CloudAnswer outcome);
    // parameters stays empty if the request fails.
    Routine GetUploadParameters(CloudAnswer outcome,
                                EnumeratorResult<std::optional<ImageUploadParameters>> parameters);

private:
    IRequestFactory& requestFactory_;
    IConversations& conversations_;
    IUnreadMessages& unreadMessages_;
};
}  // namespace support
