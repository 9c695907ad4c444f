// The messages in a team's chat: what members write, what the service reports about them, and what
// they ask each other for.
#pragma once
#include "Team.h"
#include "TeamConfig.h"

#include <algorithm>

struct ChatMessageDTO;
struct GetTeamChatResult;
struct LevelHelpRequestDTO;

namespace teams {
enum class ChatMessageType {
    Undefined,
    Plain,
    LifeRequest,
    BoosterRequest,
    LevelHelpRequest,
    SystemMessage
};

struct LevelHelpAttemptData {
    Profile profile;
    bool Succeeded = false;
    std::string AttemptedData;  // time of the attempt
};

// A level that a member needs help with.
struct LevelHelpRequestData {
    int LevelIndex = 0;
    std::string LevelDatabaseId;
    int AttemptCount = 0;  // how many helpers may try

    void Members(MemberList& m) {
        m("levelIndex", LevelIndex);
        m("levelDatabaseId", LevelDatabaseId);
        m("attemptCount", AttemptCount);
    }
};

// Messages with the same id are equal, whatever they contain. An empty id means that there is no
// message.
class ChatMessage {
public:
    std::string Id, CreatedAt;
    ChatMessageType Type = ChatMessageType::Undefined;
    std::optional<TeamUser> Sender;  // empty if the service wrote the message

    static ChatMessage From(const ChatMessageDTO& sent);
    // Messages from the service are translated. If it's the player who has joined, the text says
    // "you".
    std::string MessageText(std::string_view ownProfileId = {}) const;

    // The sender, or the member who has joined or left.
    const std::optional<TeamUser>& Person() const { return Sender ? Sender : subject_; }
    // If the message is from or about this person, updates their name and face.
    void UpdatePerson(const TeamUser& person);
    bool operator==(const ChatMessage& other) const { return Id == other.Id; }

private:
    std::string text_, trigger_;
    std::optional<TeamUser> subject_;
};

class RequestChatMessage : public ChatMessage {
public:
    std::vector<std::string> ContributorIds;
    int RequestedCount = 0;                 // lives or attempts
    std::vector<std::string> Boosters;      // only in requests for boosters
    std::vector<BoosterRequestTier> Tiers;  // the lowest first
    int LevelIndex = 0;                     // from here on, only for help with levels
    std::vector<LevelHelpAttemptData> Attempts;
    bool Claimed = false;

    // For boosters, this is what the highest tier needs.
    int AmountRequested() const;
    int AmountReceived() const { return int(ContributorIds.size()); }
    bool HasProfileContributed(const std::string& profileId) const;
    // True once the lowest tier is reached, or if there are no tiers.
    bool HasReceivedMinimumHelps() const;

    const LevelHelpAttemptData* GetFirstSuccessfulAttempt() const;
    bool ContainsSuccessfulAttempt() const { return GetFirstSuccessfulAttempt(); }
    bool HasReachedMaxAttempts() const { return int(Attempts.size()) >= AmountRequested(); }
    bool HasAllAttemptsFailed() const {
        return HasReachedMaxAttempts() && !ContainsSuccessfulAttempt();
    }
    bool CanBeClaimed() const {
        return !Claimed && (ContainsSuccessfulAttempt() || HasReachedMaxAttempts());
    }

    static RequestChatMessage From(const LevelHelpRequestDTO& sent);
};

struct ChatMessages {
    std::vector<ChatMessage> TextMessages;
    std::vector<RequestChatMessage> RequestMessages;  // lives, boosters, levels
    bool FullRefresh = false;
    int OnlineMembersCount = 0;

    static ChatMessages From(const GetTeamChatResult& sent);
};

// Puts the oldest first.
template <class T> void SortByTime(std::vector<T>& messages) {
    std::ranges::stable_sort(messages, [](const T& a, const T& b) {
        return CompareTimestamps(a.CreatedAt, b.CreatedAt) < 0;
    });
}

// The text separates the items by commas: "BoosterRocket_Unlimited,BoosterBomb_Unlimited".
std::vector<std::string> StringToItems(std::string_view items);
std::string ItemsToString(const std::vector<std::string>& items);

// ---------------------------------------------------------------- the inbox
enum class InboxItemTypes { UNDEFINED, INVITE, JOIN_REQUEST, LIVES };

struct InboxItem {
    std::string Id;  // empty if there is no item
    Profile Sender;
    std::string CreatedAt;
    InboxItemTypes Type = InboxItemTypes::UNDEFINED;
};

struct Invite : InboxItem {
    ::teams::TeamData TeamData;  // the team that invites
};

struct JoinRequest : InboxItem {};

}  // namespace teams
