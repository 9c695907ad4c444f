// The player's requests to support. Each routine ends when the service has answered or can't be
// reached.
#pragma once
#include "Message.h"
#include "SentText.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

namespace support {
struct IConversationRequests {
    virtual ~IConversationRequests() = default;
    Event<> RequestsFailed;  // once per routine, however many of its requests fail

    virtual Routine LoadMessages() = 0;
    // If the text doesn't arrive, it becomes the player's stored message again.
    virtual Routine SubmitMessage(std::string message) = 0;
    virtual Routine SubmitMessage(SubmitMessageData message) = 0;
    virtual Routine CheckUnread(EnumeratorResult<bool> hasAnswer) = 0;
    virtual Routine SetRead() = 0;  // marks all messages as read, even those not seen yet
    virtual Routine Claim() = 0;    // claims all gifts in the conversation
    virtual Routine BackupDismissed(Message message) = 0;
};

// For texts that must arrive exactly once, even if the connection fails.
struct ITextSubmitter {
    virtual ~ITextSubmitter() = default;
    // doubtful is the last text that got no answer. willSend must store what it gets; the text is
    // sent as soon as that is saved.
    virtual Routine SubmitOnce(SubmitMessageData message, Json metaData,
                               std::optional<SentText> doubtful,
                               std::function<void(SentText)> willSend,
                               EnumeratorResult<bool> hasArrived) = 0;
};
}  // namespace support
