// Made-up players who fill up standings with too few real ones. They're the same on every device,
// and follow the player's score, up to two minutes later.
#pragma once
#include "TimeLimitedTournamentModel.h"

struct IMainProgressionModel;
struct IProfileAvatars;
struct IRandomNamesProvider;

namespace tournaments {
// A player's progress in a tournament after one level.
struct TournamentStage {
    int score = 0, level = 0, attempt = 0;
    std::int64_t timestamp = 0;  // seconds since 1970

    void Members(MemberList& m);
};
using TournamentStages = std::vector<TournamentStage>;

TournamentStages ReadStages(const Json& scoreObject);  // the oldest first
Json MakeScoreObject(const TournamentStages& stages);

struct ITimeLimitedTournamentFakePlayerScoreCalculationParams {
    virtual ~ITimeLimitedTournamentFakePlayerScoreCalculationParams() = default;
    virtual int FakePlayersWinningCount() const = 0;
    virtual int FakePlayersWinningScoreThreshold() const = 0;
};

// Some made-up players keep up with the player, or stay ahead, until the player's score passes the
// threshold. After that, none of them is ahead.
int FakePlayerScore(const ITimeLimitedTournamentFakePlayerScoreCalculationParams& params, int index,
                    std::int32_t seedHash, int playerScore);

class TimeLimitedTournamentFakePlayerGenerator {
public:
    TimeLimitedTournamentFakePlayerGenerator(
        const IMainProgressionModel& mainProgression,
        const ITimeLimitedTournamentFakePlayerScoreCalculationParams& params,
        const IProfileAvatars& avatars, const IRandomNamesProvider& names)
        : mainProgression_(mainProgression), params_(params), avatars_(avatars), names_(names) {}

    // Each scheduled tournament has different made-up players. Retries meet the same ones.
    void Initialize(const std::string& featureInstanceId) {
        seedPrefix_ = "fake-player-entry-" + featureInstanceId + "-";
    }
    // Avoids the names on the leaderboard, and its avatars as long as there are others.
    TournamentLeaderboardEntry::User CreateLeaderboardUser(int index,
                                                           const LeaderboardEntries& board) const;
    TournamentResponseEntry CreateResponseEntry(int index,
                                                const TournamentStages& playerStages) const;
    TournamentLeaderboardEntry CreateFakePlayerLeaderboardEntry(
        int index, const TournamentStages& playerStages, const LeaderboardEntries& board,
        std::int64_t now) const;

private:
    std::string CreateSeed(int index) const { return seedPrefix_ + std::to_string(index); }

    const IMainProgressionModel& mainProgression_;
    const ITimeLimitedTournamentFakePlayerScoreCalculationParams& params_;
    const IProfileAvatars& avatars_;
    const IRandomNamesProvider& names_;
    std::string seedPrefix_;
};
}  // namespace tournaments
