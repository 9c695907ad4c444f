// What stands in a team's chat: what its members say, what the service says of them, and what they
// ask each other for. The next answer of the service replaces them.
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
    std::string AttemptedData;  // when that was
};

// A level that a member can't win alone.
struct LevelHelpRequestData {
    int LevelIndex = 0;
    std::string LevelDatabaseId;
    int AttemptCount = 0;  // how many may try

    void Members(MemberList& m) {
        m("levelIndex", LevelIndex);
        m("levelDatabaseId", LevelDatabaseId);
        m("attemptCount", AttemptCount);
    }
};

// Two are the same if their ids are, whatever they are. One without an id is none.
class ChatMessage {
public:
    std::string Id, CreatedAt;
    ChatMessageType Type = ChatMessageType::Undefined;
    std::optional<TeamUser> Sender;  // none: the service itself

    static ChatMessage From(const ChatMessageDTO& sent);
    // Translated if the service has written it. It speaks to this player.
    std::string MessageText(std::string_view ownProfileId = {}) const;

    // Who says this, or has come or gone.
    const std::optional<TeamUser>& Person() const { return Sender ? Sender : subject_; }
    // If it's the same one, with another name or face.
    void ShowAsNow(const TeamUser& person);
    bool operator==(const ChatMessage& other) const { return Id == other.Id; }

private:
    std::string text_, trigger_;
    std::optional<TeamUser> subject_;
};

class RequestChatMessage : public ChatMessage {
public:
    std::vector<std::string> ContributorIds;
    int RequestedCount = 0;                 // of lives, or of attempts
    std::vector<std::string> Boosters;      // only of those
    std::vector<BoosterRequestTier> Tiers;  // the lowest first
    int LevelIndex = 0;                     // from here on: of help with a level
    std::vector<LevelHelpAttemptData> Attempts;
    bool Claimed = false;

    // What would bring the highest tier.
    int AmountRequested() const;
    int AmountReceived() const { return int(ContributorIds.size()); }
    bool HasProfileContributed(const std::string& profileId) const;
    // What brings the lowest one.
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

// The oldest first.
template <class T> void SortByTime(std::vector<T>& messages) {
    std::ranges::stable_sort(messages, [](const T& a, const T& b) {
        return CompareTimestamps(a.CreatedAt, b.CreatedAt) < 0;
    });
}

// "BoosterRocket_Unlimited,BoosterBomb_Unlimited"
std::vector<std::string> StringToItems(std::string_view items);
std::string ItemsToString(const std::vector<std::string>& items);

// ---------------------------------------------------------------- the inbox
enum class InboxItemTypes { UNDEFINED, INVITE, JOIN_REQUEST, LIVES };

struct InboxItem {
    std::string Id;  // empty: it stands for none
    Profile Sender;
    std::string CreatedAt;
    InboxItemTypes Type = InboxItemTypes::UNDEFINED;
};

struct Invite : InboxItem {
    ::teams::TeamData TeamData;  // who invites
};

struct JoinRequest : InboxItem {};

}  // namespace teams
