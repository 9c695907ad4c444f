#include "TimeLimitedTournamentData.h"

namespace tournaments {
void TimeLimitedTournamentConfig::Members(MemberList& m) {
    m("Enabled", FeatureEnabled, "Is feature enabled?");
    m("LevelRequired", LevelRequired, "Level required to activate the feature");
    m("FakePlayersWinningScoreThreshold", FakePlayersWinningScoreThreshold,
      "At this score or higher, the player is guaranteed to place first in the tournament");
    m("FakePlayersWinningCount", FakePlayersWinningCount,
      "If the player's score is lower than the threshold, these many players will place above the "
      "player in the leaderboard");
}

void TimeLimitedTournamentInstanceCustomData::Members(MemberList& m) {
    TournamentFeatureInstanceCustomData::Members(m);
    m("score", Score, AtLeast(0));
    m("rank", Rank);
    m("tier", Tier);
    m("lastScore", LastScore, AtLeast(0));
    m("lastScoreTimestamp", LastScoreTimestamp);
    m("endTimestamp", TournamentEndTimestamp);
    m("joinedProfiles", JoinedProfiles);
    m("rankPresented", RankPresented);
    m("finalRankPresented", FinalRankPresented);
}
}  // namespace tournaments
