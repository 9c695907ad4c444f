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
      joined_(events.PlayerJoinedTeam.Connect([this] { Forget(); })),
      left_(events.PlayerLeftTeam.Connect([this] { Forget(); })),
      changed_(events.TeamChangedSinceLastSync.Connect([this] { Forget(); })) {}

// Stops a running synchronisation, because its answer would be about the old team.
void Chat::Forget() {
    StopSynchronizing();
    said_.clear();
    asked_.clear();
    waiting_.clear();
    unsent_.clear();
    online_ = 0;
}

// ---------------------------------------------------------------- from the service
template <class T> static ChatMessage LatestOf(const std::vector<T>& messages) {
    ChatMessage latest;
    for (const ChatMessage& message : messages)
        if (IsTimeALaterThanTimeB(message.CreatedAt, latest.CreatedAt)) latest = message;
    return latest;
}

static Message ToMessage(const ChatMessage& said) {
    Message message;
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
            for (Message& known : said_) known.UpdatePerson(*one.Person());
}

// Text messages are added to those already there, but each answer has all requests. The team is
// fetched again if the player is refused, because they may have been removed, and if a message says
// that somebody has joined or left.
Routine Chat::Synchronize() {
    const CloudAnswer<ChatMessages> fetched;
    const ChatMessage latest = LatestOf(said_);
    co_yield said_.empty() ? operations_.GetFullChat(fetched)
                           : operations_.GetChatSinceMessage(latest.Id, latest.CreatedAt, fetched);
    if (fetched.value.returnCode == ReturnCode::NotAllowedOperation)
        co_yield synchronizer_.Synchronize({});
    if (!fetched.value.DidCompleteWithoutErrors()) co_return;
    const ChatMessages& news = fetched.value.value;
    bool havePeopleChanged = false;
    online_ = news.OnlineMembersCount;
    if (news.FullRefresh) said_.clear();
    UpdatePeopleInMessages(news.TextMessages);
    UpdatePeopleInMessages(news.RequestMessages);
    for (const ChatMessage& said : news.TextMessages)
        if (const Message message = ToMessage(said);
            !Contains(said_, message) && !IsExcluded(message)) {
            said_.push_back(message);
            havePeopleChanged |= message.Type == ChatMessageType::SystemMessage;
        }
    asked_ = news.RequestMessages;
    std::erase_if(asked_, [this](const Message& message) { return IsExcluded(message); });
    if (havePeopleChanged && !latest.Id.empty()) co_yield synchronizer_.Synchronize({});
}

// ---------------------------------------------------------------- reading the messages
std::vector<Message> Chat::GetAllMessages() const {
    std::vector<Message> all = said_;
    all.insert(all.end(), asked_.begin(), asked_.end());
    SortByTime(all);
    return all;
}

std::vector<Message> Chat::GetUnreportedMessages() const {
    const std::vector<std::string> reported = StringToItems(reported_.Load());
    std::vector<Message> all = GetAllMessages();
    std::erase_if(all, [&](const Message& message) { return Contains(reported, message.Id); });
    return all;
}

ChatMessage Chat::GetLatestMessage() const {
    const ChatMessage said = LatestOf(said_), asked = LatestOf(asked_);
    return IsTimeALaterThanTimeB(said.CreatedAt, asked.CreatedAt) ? said : asked;
}

void Chat::ReportMessage(const Message& message) {
    ChatMessageReportedEvent reported;
    reported.TeamId = account_.MyTeam().Id();
    reported.MessageId = message.Id;
    reported.MessageSenderProfileId = message.Sender ? message.Sender->Id() : "";
    reported.Message = message.MessageText();
    analytics_.LogEvent(reported);
    std::vector<std::string> ids = StringToItems(reported_.Load());
    ids.push_back(message.Id);
    reported_.Save(ItemsToString(ids));
}

// ---------------------------------------------------------------- to the service
void Chat::SendMessage(std::string text) {
    waiting_.push_back(std::move(text));
    if (sending_.IsTerminated()) sending_.Start(SendAll());
}

Routine Chat::SendAll() {
    while (!waiting_.empty()) {
        const std::string text = std::move(waiting_.front());
        waiting_.pop_front();
        const EnumeratorResult<bool> wasSent;
        co_yield operations_.SendChatMessage(text, wasSent);
        if (wasSent)
            Sent.Raise();
        else
            KeepUnsent(text);
    }
}

void Chat::KeepUnsent(const std::string& text) {
    if (!text.empty()) unsent_ += (unsent_.empty() ? "" : " ") + text;
}
}  // namespace teams
