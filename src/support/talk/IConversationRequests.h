// What the player does at the desk. Each routine ends when the service has answered, or can't.
#pragma once
#include "Message.h"
#include "SentText.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

namespace support {
struct IConversationRequests {
    virtual ~IConversationRequests() = default;
    Event<> RequestsFailed;  // once for each routine, however many of its requests did

    virtual Routine LoadMessages() = 0;
    // What hasn't arrived is the player's stored message again.
    virtual Routine SubmitMessage(std::string message) = 0;
    virtual Routine SubmitMessage(SubmitMessageData message) = 0;
    virtual Routine CheckUnread(EnumeratorResult<bool> hasAnswer) = 0;
    virtual Routine SetRead() = 0;  // all letters, also those that nobody has seen
    virtual Routine Claim() = 0;    // all gifts of the talk
    virtual Routine BackupDismissed(Message message) = 0;
};

// For texts that must arrive once, whatever the line does in between.
struct ITextSubmitter {
    virtual ~ITextSubmitter() = default;
    // "doubtful" is what was sent last without an answer. "willSend" has to keep what it gets: the
    // text goes as soon as the disk has that.
    virtual Routine SubmitOnce(SubmitMessageData message, Json metaData,
                               std::optional<SentText> doubtful,
                               std::function<void(SentText)> willSend,
                               EnumeratorResult<bool> hasArrived) = 0;
};
}  // namespace support
