#include "ConversationRequests.h"

#include "GiftClaims.h"
#include "MessageMetaData.h"
#include "User.h"
#include "foundation/fibers/fiber_ctrl.h"

#include <algorithm>

namespace support {
ConversationRequests::ConversationRequests(SupportCloud& cloud, IConversations& conversations,
                                           User& user, const IMessageMetaData& messageMetaData,
                                           GiftClaims& claims)
    : cloud_(cloud),
      conversations_(conversations),
      user_(user),
      messageMetaData_(messageMetaData),
      claims_(claims),
      adsOffClaimed_(conversations.AdsOffClaimed.Connect(
          [this](const Message& message) { FiberCtrl::Pool().Run(ClaimAdsOff(message)); })),
      loaded_(conversations.Loaded.Connect(
          [this] { user_.RemoveIfArrived(conversations_.GetConversation()); })) {}

void ConversationRequests::Check(std::initializer_list<CloudAnswer> outcomes) {
    if (!std::ranges::all_of(outcomes, [](const auto& one) { return one.value.WasSuccessful(); }))
        RequestsFailed.Raise();
}

// Loads the messages even after a failure, because they show whether the request had an effect.
Routine ConversationRequests::RunThenGetAll(Routine first, CloudAnswer outcome) {
    co_yield std::move(first);
    const CloudAnswer list;
    co_yield cloud_.GetAll(list);
    Check({outcome, list});
}

// First repeats claims that got no answer, because the conversation may show their gifts as claimed
// although the player doesn't have them yet.
Routine ConversationRequests::LoadMessages() {
    const CloudAnswer outcome;
    if (claims_.HasOpenClaims()) {
        co_yield claims_.SendClaims({});
        claims_.GiveClaimedGifts();
    }
    co_yield cloud_.GetAll(outcome);
    Check({outcome});
}

Routine ConversationRequests::CheckUnread(EnumeratorResult<bool> hasAnswer) {
    const CloudAnswer unread;
    co_yield cloud_.CheckUnread(unread);
    hasAnswer.value = unread.value.WasSuccessful();
    Check({unread});
}

Routine ConversationRequests::SetRead() {
    const CloudAnswer read, unread;
    co_yield cloud_.SetRead(read);
    co_yield cloud_.CheckUnread(unread);
    Check({read, unread});
}

Routine ConversationRequests::BackupDismissed(Message message) {
    const CloudAnswer outcome;
    return RunThenGetAll(cloud_.DismissBackup(message.Id, outcome), outcome);
}

// ---------------------------------------------------------------- writing
Routine ConversationRequests::SubmitMessage(SubmitMessageData message) {
    const CloudAnswer outcome;
    co_yield RunThenGetAll(
        cloud_.Submit(std::move(message), messageMetaData_.CreateMetaData(), outcome), outcome);
}

Routine ConversationRequests::SubmitMessage(std::string message) {
    co_yield WaitForTurn();
    co_yield OnExit([this] { isSubmitting_ = false; });
    user_.BeginSending(std::move(message));
    const EnumeratorResult<bool> hasArrived;
    const CloudAnswer list;
    if (user_.GetSentText()) {  // an earlier text may have arrived, and be part of this one
        co_yield cloud_.GetAll(list);
        hasArrived.value = user_.GetTextBeingSent().empty();
    }
    if (user_.GetSentText() && !list.value.WasSuccessful())
        Check({list});
    else if (!hasArrived)
        co_yield Send(
            {.Name = user_.GetName(), .Message = user_.GetTextBeingSent(), .Email = ""},
            messageMetaData_.CreateMetaData(),
            [this](SentText text) { user_.StoreSentText(std::move(text)); }, hasArrived);
    user_.EndSending(hasArrived);
}

Routine ConversationRequests::SubmitOnce(SubmitMessageData message, Json metaData,
                                         std::optional<SentText> doubtful,
                                         std::function<void(SentText)> willSend,
                                         EnumeratorResult<bool> hasArrived) {
    co_yield WaitForTurn();
    co_yield OnExit([this] { isSubmitting_ = false; });
    const CloudAnswer list;
    if (doubtful) {
        co_yield cloud_.GetAll(list);
        if (!list.value.WasSuccessful()) co_return Check({list});
        hasArrived.value = doubtful->HasArrivedIn(conversations_.GetConversation());
    }
    if (!hasArrived)
        co_yield Send(std::move(message), std::move(metaData), std::move(willSend), hasArrived);
}

Routine ConversationRequests::WaitForTurn() {
    while (isSubmitting_) co_yield NextStep;
    isSubmitting_ = true;
}

Routine ConversationRequests::Send(SubmitMessageData message, Json metaData,
                                   std::function<void(SentText)> willSend,
                                   EnumeratorResult<bool> hasArrived) {
    const std::string text = message.Message;
    const CloudAnswer before, sent, after;
    if (!conversations_.WasLoaded()) {
        co_yield cloud_.GetAll(before);
        if (!before.value.WasSuccessful()) co_return Check({before});
    }
    const SentText noted{text, conversations_.GetConversation().CountPlayerMessages(text)};
    willSend(noted);
    const EnumeratorResult<WriteResult> written;
    co_yield KorvanePlayerPrefs::WriteNow(written);
    co_yield cloud_.Submit(std::move(message), std::move(metaData), sent);
    co_yield cloud_.GetAll(after);
    hasArrived.value =
        sent.value.WasSuccessful() ||
        (after.value.WasSuccessful() && noted.HasArrivedIn(conversations_.GetConversation()));
    if (!hasArrived || !after.value.WasSuccessful()) RequestsFailed.Raise();
}

// ---------------------------------------------------------------- gifts
Routine ConversationRequests::Claim() {
    const EnumeratorResult<std::vector<std::string>> errors;
    claims_.AddClaims(conversations_.GetConversation().Messages);
    co_yield claims_.SendClaims(errors);
    claims_.GiveClaimedGifts();
    const CloudAnswer list;
    co_yield cloud_.GetAll(list);
    if (!errors.value.empty() || !list.value.WasSuccessful()) RequestsFailed.Raise();
}

// The game has already switched ads off. After a failure the next load raises AdsOffClaimed again.
Routine ConversationRequests::ClaimAdsOff(Message message) {
    const CloudAnswer outcome;
    const EnumeratorResult<std::vector<ItemAmount>> none;
    co_yield cloud_.ClaimMessageAttachments(message.Id, {std::string(ADS_OFF)}, outcome, none);
    Check({outcome});
}
}  // namespace support
