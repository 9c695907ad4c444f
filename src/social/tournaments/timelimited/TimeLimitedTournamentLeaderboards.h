// The standings of a short tournament: a limited number of real players, and made-up ones in the
// remaining rows.
#pragma once
#include "FakePlayers.h"
#include "social/tournaments/common/TournamentLeaderboard.h"

namespace tournaments {
// Other players play at other times, so their progress is replayed over the player's own run.
class TimeLimitedTournamentLeaderboardEntryFactory : public ITournamentLeaderboardEntryFactory {
public:
    explicit TimeLimitedTournamentLeaderboardEntryFactory(
        const ITimeLimitedTournamentFeatureDataRetriever& clock)
        : featureData_(clock) {}

    void Initialize(std::int64_t tournamentEndTimestamp, int tournamentDurationMinutes) {
        tournamentEndTimestamp_ = tournamentEndTimestamp;
        tournamentDurationMinutes_ = tournamentDurationMinutes;
    }
    int GetCurrentScore(const TournamentStages& stages, EntryType entryType) const;
    TournamentLeaderboardEntry BuildLeaderboardEntryFromResponseEntry(
        const TournamentResponseEntry& responseEntry, EntryType entryType,
        TournamentLeaderboardEntry::User leaderboardUser) const override;

private:
    const ITimeLimitedTournamentFeatureDataRetriever& featureData_;
    std::int64_t tournamentEndTimestamp_ = 0;
    int tournamentDurationMinutes_ = 0;
};

// Ranks follow the order of the rows. Players without points have rank 0.
struct TimeLimitedTournamentRankResolver : IRankResolver {
    void CalculateRanks(LeaderboardEntries& entries) const override;
};

struct ITimeLimitedTournamentModeGetter {
    virtual ~ITimeLimitedTournamentModeGetter() = default;
    virtual TimeLimitedTournamentMode Mode() const = 0;
};

class TimeLimitedTournamentLeaderboardFactory : public ITournamentLeaderboardFactory {
public:
    struct Services {
        TimeLimitedTournamentLeaderboardEntryFactory& entryFactory;
        ITournamentLeaderboardFactory& boards;  // uses entryFactory
        TimeLimitedTournamentFakePlayerGenerator& fakePlayers;
        const ITimeLimitedTournamentFeatureDataRetriever& retriever;
        const ITimeLimitedTournamentTimeModel& timeModel;
        const ITimeLimitedTournamentModel& model;
        const ITimeLimitedTournamentLeaderboardParams& params;
        const IAccount& account;
        const ITimeLimitedTournamentModeGetter& mode;
    };
    explicit TimeLimitedTournamentLeaderboardFactory(const Services& services)
        : services_(services) {}

    std::shared_ptr<ITournamentLeaderboard> BuildLeaderboardFromRequest(
        const ITournamentStateRequest& request) override {
        return Build(request, services_.mode.Mode());
    }
    std::shared_ptr<ITournamentLeaderboard> Build(const ITournamentStateRequest& request,
                                                  TimeLimitedTournamentMode mode);

private:
    void FilterNewCompetitors(LeaderboardEntries& entries) const;
    void LimitRealPlayers(LeaderboardEntries& entries, int most) const;
    void EnsureCurrentProfileData(LeaderboardEntries& entries) const;
    void EnsureCurrentTotal(LeaderboardEntries& entries) const;
    void FillWithFakeEntries(LeaderboardEntries& entries,
                             const ITournamentStateRequest& request) const;

    const Services services_;
};
}  // namespace tournaments
