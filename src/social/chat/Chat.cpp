/*
 * Keeps a local copy of the team's chat and exchanges it with the service. Synchronize adds new
 * text messages to messages_ and replaces requests_, and the getters merge, sort or filter copies
 * of both. Outgoing texts take another path: SendMessage queues them, and one fiber sends them in
 * turn and collects those that fail. Everything that belongs to a team is dropped by Clear when
 * the player's team changes.
 */
#include "Chat.h"

#include "analytics/events/IAnalytics.h"
#include "foundation/collections/contains.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/TeamAnalytics.h"
#include "social/teams/TeamEvents.h"
#include "social/teams/operations/ITeamOperations.h"

namespace teams {
Chat::Chat(ITeamOperations& operations, const ITeamUserAccount& account,
           ITeamSynchronizer& synchronizer, ITeamEvents& events, IAnalytics& analytics)
    : operations_(operations),
      account_(account),
      synchronizer_(synchronizer),
      analytics_(analytics),
      joined_(events.PlayerJoinedTeam.Connect([this] { Clear(); })),
      left_(events.PlayerLeftTeam.Connect([this] { Clear(); })),
      changed_(events.TeamChangedSinceLastSync.Connect([this] { Clear(); })) {}

// Stops a running synchronisation, because its answer would be about the old team.
void Chat::Clear() {
    // Filters and the ids of reported messages are kept, since they don't depend on the team.
    // Queued texts are dropped, or they would be sent to the next team.
    StopSynchronizing();
    messages_.clear();
    requests_.clear();
    textsToSend_.clear();
    unsentText_.clear();
    onlineCount_ = 0;
}

// ---------------------------------------------------------------- from the service
template <class T> static ChatMessage LatestOf(const std::vector<T>& messages) {
    // Stays a default message with an empty id if the list is empty. Synchronize and
    // GetLatestMessage rely on that.
    ChatMessage latest;
    for (const ChatMessage& message : messages)
        if (IsTimeALaterThanTimeB(message.CreatedAt, latest.CreatedAt)) latest = message;
    return latest;
}

static Message ToMessage(const ChatMessage& said) {
    Message message;
    // Copies only the ChatMessage part. The fields of a request keep their defaults, so texts and
    // requests can share one list type.
    static_cast<ChatMessage&>(message) = said;
    return message;
}

bool Chat::IsExcluded(const Message& message) const {
    return std::ranges::any_of(filters_, [&](const Filter& excludes) { return excludes(message); });
}

// Also updates people in older messages. Otherwise, a member with a new name would look like two
// people.
template <class T> void Chat::UpdatePeopleInMessages(const std::vector<T>& news) {
    for (const ChatMessage& one : news)
        if (one.Person())
            for (Message& known : messages_) known.UpdatePerson(*one.Person());
}

// Each answer has all requests, but usually only the new text messages. The team is fetched again
// if the service refuses with the code of notMember in service/subjects/TeamChat.cpp, because the
// player may have been removed, and if a new message says that somebody has joined or left.
Routine Chat::Synchronize() {
    const CloudAnswer<ChatMessages> fetched;
    // A copy, because messages_ changes below, and the last step still has to know whether there
    // were messages before this fetch.
    const ChatMessage latest = LatestOf(messages_);
    co_yield messages_.empty()
        ? operations_.GetFullChat(fetched)
        : operations_.GetChatSinceMessage(latest.Id, latest.CreatedAt, fetched);
    if (fetched.value.returnCode == ReturnCode::NotAllowedOperation)
        co_yield synchronizer_.Synchronize({});
    if (!fetched.value.DidCompleteWithoutErrors()) co_return;
    const ChatMessages& news = fetched.value.value;
    bool havePeopleChanged = false;
    onlineCount_ = news.OnlineMembersCount;
    // The answer then holds the whole chat, so messages that it no longer contains have to
    // disappear.
    if (news.FullRefresh) messages_.clear();
    UpdatePeopleInMessages(news.TextMessages);
    UpdatePeopleInMessages(news.RequestMessages);
    // Known messages are skipped, so an answer that overlaps with the last one adds nothing twice.
    // Excluded ones are never stored, so they can't cause a fetch of the team either.
    for (const ChatMessage& said : news.TextMessages)
        if (const Message message = ToMessage(said);
            !Contains(messages_, message) && !IsExcluded(message)) {
            messages_.push_back(message);
            havePeopleChanged |= message.Type == ChatMessageType::SystemMessage;
        }
    requests_ = news.RequestMessages;
    // Requests are filtered anew with each answer, so a filter that is registered later also hides
    // older requests. Text messages that are already stored stay.
    std::erase_if(requests_, [this](const Message& message) { return IsExcluded(message); });
    // After a first fetch, latest.Id is empty. The system messages are then old history and no
    // reason to fetch the team.
    if (havePeopleChanged && !latest.Id.empty()) co_yield synchronizer_.Synchronize({});
}

// ---------------------------------------------------------------- reading the messages
std::vector<Message> Chat::GetAllMessages() const {
    std::vector<Message> all = messages_;
    all.insert(all.end(), requests_.begin(), requests_.end());
    // Requests were appended after all texts, so only sorting puts them in their place between
    // them.
    SortByTime(all);
    return all;
}

std::vector<Message> Chat::GetUnreportedMessages() const {
    const std::vector<std::string> reported = StringToItems(reportedIds_.Load());
    std::vector<Message> all = GetAllMessages();
    std::erase_if(all, [&](const Message& message) { return Contains(reported, message.Id); });
    return all;
}

ChatMessage Chat::GetLatestMessage() const {
    const ChatMessage said = LatestOf(messages_), asked = LatestOf(requests_);
    // If only one list has messages, the other side is a default message. If both are empty, so is
    // the id of the result.
    return IsTimeALaterThanTimeB(said.CreatedAt, asked.CreatedAt) ? said : asked;
}

void Chat::ReportMessage(const Message& message) {
    ChatMessageReportedEvent reported;
    reported.TeamId = account_.MyTeam().Id();
    reported.MessageId = message.Id;
    reported.MessageSenderProfileId = message.Sender ? message.Sender->Id() : "";
    reported.Message = message.MessageText();
    analytics_.LogEvent(reported);
    // The message itself stays in messages_. Only GetUnreportedMessages leaves it out, by its id:
    // "a,b" becomes "a,b,c".
    std::vector<std::string> ids = StringToItems(reportedIds_.Load());
    ids.push_back(message.Id);
    reportedIds_.Save(ItemsToString(ids));
}

// ---------------------------------------------------------------- to the service
void Chat::SendMessage(std::string text) {
    textsToSend_.push_back(std::move(text));
    // A running fiber finds the new text in its loop. Starting a second one could change the order
    // of the messages.
    if (sending_.IsTerminated()) sending_.Start(SendWaitingTexts());
}

Routine Chat::SendWaitingTexts() {
    while (!textsToSend_.empty()) {
        // Taken out of the queue before the wait, because SendMessage and Clear can change the
        // queue meanwhile.
        const std::string text = std::move(textsToSend_.front());
        textsToSend_.pop_front();
        const EnumeratorResult<bool> wasSent;
        co_yield operations_.SendChatMessage(text, wasSent);
        if (wasSent)
            Sent.Raise();
        else
            AddUnsentText(text);
    }
}

void Chat::AddUnsentText(const std::string& text) {
    // Several failed texts become one: "hello" and "anyone?" become "hello anyone?".
    if (!text.empty()) unsentText_ += (unsentText_.empty() ? "" : " ") + text;
}
}  // namespace teams
