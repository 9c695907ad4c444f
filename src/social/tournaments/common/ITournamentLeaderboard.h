// The standings of any tournament: rows with a score, a rank and a user (name and avatar).
//
// A feature defines how scores are read (ITournamentLeaderboardEntryFactory) and how rows are
// ranked (IRankResolver). TournamentLeaderboardFactory builds the rest from the service's answer.
#pragma once
#include "ITournamentRequestFactory.h"

namespace tournaments {
struct ILeaderboardUser {
    virtual ~ILeaderboardUser() = default;
    virtual const ::Avatar& Avatar() const = 0;
    virtual const std::string& Name() const = 0;
};

class LeaderboardUser : public ILeaderboardUser {
public:
    LeaderboardUser(::Avatar avatar, std::string name)
        : avatar_(std::move(avatar)), name_(std::move(name)) {}
    const ::Avatar& Avatar() const override { return avatar_; }
    const std::string& Name() const override { return name_; }

private:
    const ::Avatar avatar_;
    const std::string name_;
};

enum class EntryType { OtherUser, LocalUserSubmitted, LocalUserPending };

struct TournamentLeaderboardEntry {
    using User = std::shared_ptr<const ILeaderboardUser>;

    TournamentLeaderboardEntry(std::string profileId, int score, EntryType type, User user)
        : ProfileId(std::move(profileId)),
          Score(score),
          Type(type),
          LeaderboardUser(std::move(user)) {}

    bool IsLocalUser() const { return Type != EntryType::OtherUser; }
    // Ignores Rank. Users are only equal if they are the same object.
    bool operator==(const TournamentLeaderboardEntry& other) const {
        return ProfileId == other.ProfileId && Score == other.Score &&
               SortingRank == other.SortingRank && Type == other.Type &&
               LeaderboardUser == other.LeaderboardUser;
    }

    std::string ProfileId;
    int Score;
    int SortingRank = 0;  // for the order of the rows
    int Rank = 0;         // as displayed
    EntryType Type;
    User LeaderboardUser;
};

using LeaderboardEntries = std::vector<TournamentLeaderboardEntry>;

struct ITournamentLeaderboard {
    virtual ~ITournamentLeaderboard() = default;

    // For changes in place. Sort and rank the entries afterwards.
    virtual LeaderboardEntries& Entries() = 0;
    virtual const LeaderboardEntries& Entries() const = 0;
    virtual void CalculateRanks() = 0;
    virtual void SortByScore() = 0;

    // These return -1 if the player has no submitted row.
    virtual int GetUserIndex() const = 0;
    virtual int GetUserRank() const = 0;
    virtual int GetUserScore() const = 0;

    virtual const TournamentLeaderboardEntry* GetEntryForType(EntryType type) const = 0;  // or null
    virtual int GetTotalScore() const = 0;
    virtual std::shared_ptr<ITournamentLeaderboard> Clone() const = 0;  // with new ranks
};

// Sets all ranks. May reorder the rows.
struct IRankResolver {
    virtual ~IRankResolver() = default;
    virtual void CalculateRanks(LeaderboardEntries& entries) const = 0;
};

// Reads the points in a member of a score; 0 if it's missing. Limited to 10 million, so that all
// rows can be added up.
int ReadPoints(const Json& score, std::string_view member);

struct ITournamentLeaderboardEntryFactory {
    virtual ~ITournamentLeaderboardEntryFactory() = default;
    virtual TournamentLeaderboardEntry BuildLeaderboardEntryFromResponseEntry(
        const TournamentResponseEntry& responseEntry, EntryType entryType,
        TournamentLeaderboardEntry::User leaderboardUser) const = 0;
};

struct ILeaderboardUserFactory {
    using User = TournamentLeaderboardEntry::User;

    virtual ~ILeaderboardUserFactory() = default;
    virtual User MakeFromCachedLocalUser() const = 0;
    virtual User MakeFromProfile(const Profile& profile) const = 0;
    virtual User MakeRandomNamedUser(std::string_view deviceId) const = 0;
};

struct ITournamentLeaderboardFactory {
    virtual ~ITournamentLeaderboardFactory() = default;
    // The request must have run. Without entries or profiles, the leaderboard is empty.
    virtual std::shared_ptr<ITournamentLeaderboard> BuildLeaderboardFromRequest(
        const ITournamentStateRequest& request) = 0;
};
}  // namespace tournaments
