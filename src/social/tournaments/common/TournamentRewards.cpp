/*
 * Finds the prizes for a rank, pays the rewards for taking part and collects reward data for
 * display. Rank lookups share one sorted table and fall back to the default rewards. Claiming
 * marks the run as paid but doesn't check that mark itself.
 */
#include "TournamentRewards.h"

#include "TournamentFeature.h"
#include "economy/items/IInventoryService.h"
#include "foundation/collections/contains.h"

namespace tournaments {
TournamentRewards::TournamentRewards(RankRewardTable rankRewards, Items defaultRewards)
    : rankRewards_(std::move(rankRewards)), defaultRewards_(std::move(defaultRewards)) {
    // If ranges overlap, the row that starts at the better rank wins. Rows with the same start
    // keep their order.
    std::ranges::stable_sort(rankRewards_, {}, &TournamentRankReward::MinimumRank);
}

int TournamentRewards::GetRankRewardIndex(int rank) const {
    const auto found = std::ranges::find_if(rankRewards_, [rank](const TournamentRankReward& row) {
        return row.MinimumRank <= rank && rank <= row.MaximumRank;
    });
    // The index refers to the sorted rows: if 11-50 is listed before 1-10, rank 5 still gives 0.
    return found == rankRewards_.end() ? noIndex : int(found - rankRewards_.begin());
}

Items TournamentRewards::GetRankRewards(int rank) const {
    const int index = GetRankRewardIndex(rank);
    return index == noIndex ? defaultRewards_ : rankRewards_[std::size_t(index)].Rewards;
}

int TournamentRewards::GetMaximumRankToGetReward() const {
    int last = 0;
    // The last row needn't reach furthest: 1-50 and 10-20 give 50.
    for (const TournamentRankReward& row : rankRewards_) last = std::max(last, row.MaximumRank);
    return last;
}

void TournamentParticipationRewardsClaimer::ClaimParticipationRewards(
    std::string_view analyticsTag) {
    const auto run = run_.Get();
    if (!run) return;
    for (const ItemAmount& item : rewards_.Get())
        inventory_.Add(item.itemId, item.amount, analyticsTag);
    // Set and saved before the event, so listeners already see the rewards as claimed.
    run->HasClaimedParticipationRewards = true;
    userSettings_.SaveLocalSettings();
    ParticipationRewardClaimed.Raise();
}

bool TournamentParticipationRewardsClaimer::HasClaimedParticipationRewards() const {
    const auto run = run_.Get();
    return run && run->HasClaimedParticipationRewards;
}

void RewardDataRepository::Register(RewardData data) {
    // Compares pointers, so two objects with equal contents are both kept.
    if (!Contains(rewards_, data)) rewards_.push_back(std::move(data));
}
}  // namespace tournaments
