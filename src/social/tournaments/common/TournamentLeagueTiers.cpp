/*
 * Sorts a final rank into promotion, demotion or staying, moves the stored tier accordingly and
 * finds the prizes for the rank. Tier lookups go through Table, which picks the run's tiers or the
 * configured ones, and CurrentTier, which limits the stored number to that table. Read the segment
 * and the rewards before calling ResolveTier, because afterwards they refer to the new tier.
 */
#include "TournamentLeagueTiers.h"

#include <algorithm>

namespace tournaments {
void TournamentLeagueTierConfig::Members(MemberList& m) {
    m("Identifier", Identifier, "For organization only");
    m("ThresholdForPromotion", ThresholdForPromotion,
      "Players at or above this rank are promoted to the next tier; e.g. if 10, players 1-10 are "
      "promoted");
    m("ThresholdForDemotion", ThresholdForDemotion,
      "Players at or below this rank are demoted to the previous tier; e.g. if 41, players 41-50 "
      "are demoted");
    m("RankRewards", RankRewards);
}

std::shared_ptr<const LeagueTierTable> TournamentLeagueTiers::Table() const {
    const auto ofRun = metaData_.GetMetaData();
    return ofRun && !ofRun->Tiers.empty() ? ofRun : config_();
}

int TournamentLeagueTiers::CurrentTier() const {
    // With 5 tiers, a stored 7 reads as 4. For an empty table the inner max keeps the upper bound
    // at 0, since std::clamp needs its bounds in order.
    return std::clamp(state_.GetTier(), 0, std::max(NumberOfTiers() - 1, 0));
}

TournamentLeagueTierConfig TournamentLeagueTiers::GetCurrentTierConfig() const {
    return TournamentRewards::ClampTier(Table()->Tiers, CurrentTier());
}

// Nobody is promoted out of the highest tier, or demoted out of the lowest.
LeagueSegment TournamentLeagueTiers::GetSegmentForRank(int rank) const {
    const int tier = CurrentTier();
    const TournamentLeagueTierConfig config = GetCurrentTierConfig();
    // With thresholds 10 and 41 in a middle tier, ranks 11 to 40 remain. Promotion is checked
    // first, so it wins if the ranges overlap.
    if (rank <= config.ThresholdForPromotion && tier < NumberOfTiers() - 1)
        return LeagueSegment::Promoted;
    return rank >= config.ThresholdForDemotion && tier > 0 ? LeagueSegment::Demoted
                                                           : LeagueSegment::Remain;
}

void TournamentLeagueTiers::ResolveTier(int rankAtTournamentEnd) {
    const LeagueSegment segment = GetSegmentForRank(rankAtTournamentEnd);
    // Counts from the limited tier, not the stored one: with 5 tiers, a stored 7 and a demotion
    // give 3.
    if (segment != LeagueSegment::Remain)
        state_.SetTier(CurrentTier() + (segment == LeagueSegment::Promoted ? 1 : -1));
}

// Takes the first matching row of the table. Unlike in TournamentRewards, a run's default replaces
// that of the configuration even if it's empty.
Items TournamentLeagueTiers::GetRewardsForTierRank(int rankAtTournamentEnd) const {
    for (const TournamentRankReward& row : GetCurrentTierConfig().RankRewards)
        if (row.MinimumRank <= rankAtTournamentEnd && rankAtTournamentEnd <= row.MaximumRank)
            return row.Rewards;
    // Asked separately from Table: a run without tiers still supplies the default, though the rows
    // came from the configuration.
    const auto ofRun = metaData_.GetMetaData();
    return ofRun ? ofRun->DefaultRewards : config_()->DefaultRewards;
}
}  // namespace tournaments
