#pragma once
#include "IConversationRequests.h"
#include "SupportCloud.h"

namespace support {
class GiftClaims;
class User;
struct IMessageMetaData;

// Several requests may run at a time: the latest list of messages wins. But only one text is sent
// at a time.
class ConversationRequests final : public IConversationRequests, public ITextSubmitter {
public:
    ConversationRequests(SupportCloud& cloud, IConversations& conversations, User& user,
                         const IMessageMetaData& messageMetaData, GiftClaims& claims);

    Routine LoadMessages() override;
    Routine SubmitMessage(std::string message) override;
    Routine SubmitMessage(SubmitMessageData message) override;
    Routine CheckUnread(EnumeratorResult<bool> hasAnswer) override;
    Routine SetRead() override;
    Routine Claim() override;
    Routine BackupDismissed(Message message) override;
    Routine SubmitOnce(SubmitMessageData message, Json metaData, std::optional<SentText> doubtful,
                       std::function<void(SentText)> willSend,
                       EnumeratorResult<bool> hasArrived) override;

private:
    Routine WaitForTurn();
    Routine Send(SubmitMessageData message, Json metaData, std::function<void(SentText)> willSend,
                 EnumeratorResult<bool> hasArrived);
    Routine ClaimAdsOff(Message message);
    Routine RunThenGetAll(Routine first, CloudAnswer outcome);
    void Check(std::initializer_list<CloudAnswer> outcomes);

    SupportCloud& cloud_;
    IConversations& conversations_;
    User& user_;
    const IMessageMetaData& messageMetaData_;
    GiftClaims& claims_;
    bool isSubmitting_ = false;
    const Connection adsOffClaimed_, loaded_;
};
}  // namespace support
