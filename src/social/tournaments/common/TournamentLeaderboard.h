// Implements ITournamentLeaderboard.h.
#pragma once
#include "ITournamentLeaderboard.h"

struct IAccount;

namespace tournaments {
// Puts the highest score first. Equal scores share a rank: 1, 2, 2, 4.
struct DefaultRankResolver : IRankResolver {
    // Changes the entries in place and may reorder them, so an index taken before the call can
    // point at another player afterwards.
    void CalculateRanks(LeaderboardEntries& entries) const override;
};

class TournamentLeaderboard : public ITournamentLeaderboard {
public:
    // Ranks the entries at once. The resolver must outlive all leaderboards.
    TournamentLeaderboard(LeaderboardEntries entries, const IRankResolver& rankResolver)
        : entries_(std::move(entries)), rankResolver_(rankResolver) {
        // The qualified name shows that this class's version runs: an override in a derived class
        // can't be reached while the base is being constructed.
        TournamentLeaderboard::CalculateRanks();
    }

    // Callers can change scores through this reference, but nothing here notices. They must call
    // CalculateRanks afterwards, or the ranks stay as they were.
    LeaderboardEntries& Entries() override { return entries_; }
    const LeaderboardEntries& Entries() const override { return entries_; }
    void CalculateRanks() override { rankResolver_.CalculateRanks(entries_); }
    void SortByScore() override;
    int GetUserIndex() const override;
    int GetUserRank() const override;
    int GetUserScore() const override;
    const TournamentLeaderboardEntry* GetEntryForType(EntryType type) const override;
    int GetTotalScore() const override;
    // The constructor takes the entries by value, so the new leaderboard gets its own list and
    // calculates the ranks again. Both leaderboards use the same resolver.
    std::shared_ptr<ITournamentLeaderboard> Clone() const override {
        return std::make_shared<TournamentLeaderboard>(entries_, rankResolver_);
    }

private:
    LeaderboardEntries entries_;
    const IRankResolver& rankResolver_;
};

// Makes up names for players whose profile is missing. An id always gets the same name.
struct RandomNames {
    static std::string GetRandomName(std::string_view id);
};

class LeaderboardUserFactory : public ILeaderboardUserFactory {
public:
    // Keeps a reference, so the account must outlive the factory.
    explicit LeaderboardUserFactory(const IAccount& account) : account_(account) {}
    User MakeFromCachedLocalUser() const override;
    User MakeFromProfile(const Profile& profile) const override;
    User MakeRandomNamedUser(std::string_view deviceId) const override;

private:
    const IAccount& account_;
};

class TournamentLeaderboardFactory : public ITournamentLeaderboardFactory {
public:
    // Keeps references only, so all three services must outlive the factory.
    TournamentLeaderboardFactory(const ITournamentLeaderboardEntryFactory& entryFactory,
                                 const ILeaderboardUserFactory& userFactory,
                                 const IRankResolver& rankResolver)
        : entryFactory_(entryFactory), userFactory_(userFactory), rankResolver_(rankResolver) {}
    std::shared_ptr<ITournamentLeaderboard> BuildLeaderboardFromRequest(
        const ITournamentStateRequest& request) override;

private:
    const ITournamentLeaderboardEntryFactory& entryFactory_;
    const ILeaderboardUserFactory& userFactory_;
    const IRankResolver& rankResolver_;
};
}  // namespace tournaments
