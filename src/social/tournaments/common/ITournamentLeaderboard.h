// The standings of any tournament: rows with a score, a rank and somebody whom others can see.
//
// A feature says how its score is read (ITournamentLeaderboardEntryFactory) and how rows are ranked
// (IRankResolver); TournamentLeaderboardFactory makes the rest out of an answer of the service.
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
    // The shown rank doesn't count, and users are the same only as the same object.
    bool operator==(const TournamentLeaderboardEntry& other) const {
        return ProfileId == other.ProfileId && Score == other.Score &&
               SortingRank == other.SortingRank && Type == other.Type &&
               LeaderboardUser == other.LeaderboardUser;
    }

    std::string ProfileId;
    int Score;
    int SortingRank = 0;  // by which rows are in order
    int Rank = 0;         // as it is shown
    EntryType Type;
    User LeaderboardUser;
};

using LeaderboardEntries = std::vector<TournamentLeaderboardEntry>;

struct ITournamentLeaderboard {
    virtual ~ITournamentLeaderboard() = default;

    // To be changed in place; sort and rank it afterwards.
    virtual LeaderboardEntries& Entries() = 0;
    virtual const LeaderboardEntries& Entries() const = 0;
    virtual void CalculateRanks() = 0;
    virtual void SortByScore() = 0;

    // Of the player's submitted row; -1 without one.
    virtual int GetUserIndex() const = 0;
    virtual int GetUserRank() const = 0;
    virtual int GetUserScore() const = 0;

    virtual const TournamentLeaderboardEntry* GetEntryForType(EntryType type) const = 0;  // or null
    virtual int GetTotalScore() const = 0;
    virtual std::shared_ptr<ITournamentLeaderboard> Clone() const = 0;  // sorted and ranked anew
};

// May put the rows in another order.
struct IRankResolver {
    virtual ~IRankResolver() = default;
    virtual void CalculateRanks(LeaderboardEntries& entries) const = 0;
};

// Whole ones in a member of a score. They are limited: all rows of a board can be added up.
int PointsIn(const Json& score, std::string_view member);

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
    // Of a request that has run. Without entries or profiles the board is empty.
    virtual std::shared_ptr<ITournamentLeaderboard> BuildLeaderboardFromRequest(
        const ITournamentStateRequest& request) = 0;
};
}  // namespace tournaments
