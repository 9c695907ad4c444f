#include "SeasonPassRewards.h"

#include "ISeasonPassStages.h"
#include "SeasonPassState.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "foundation/collections/contains.h"
#include "foundation/text/format.h"

// ---------------------------------------------------------------- locks
void SeasonPassRewardLockQuerier::UpdateState() {
    currentStage_ = stages_.GetCurrentStageNumber();
    state_ = season_.GetActiveSeasonPassInstanceCustomData();
}

bool SeasonPassRewardLockQuerier::IsRewardLocked(
    const SeasonPassRewardIdentifier& rewardIdentifier) {
    if (currentStage_ < 0) currentStage_ = stages_.GetCurrentStageNumber();
    return rewardIdentifier.Stage > currentStage_ ||
           (state_ && Contains(state_->LockedTiers, rewardIdentifier.Tier));
}

std::vector<int> SeasonPassLockedTierStorage::LockedTiers() const {
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    return state ? state->LockedTiers : std::vector<int>();
}

bool SeasonPassLockedTierStorage::IsTierLocked(int tier) const {
    const auto locked = LockedTiers();
    return Contains(locked, tier);
}

void SeasonPassLockedTierStorage::UnlockTier(int tier) {
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    if (!state) return;
    const auto found = std::ranges::find(state->LockedTiers, tier);
    if (found != state->LockedTiers.end()) state->LockedTiers.erase(found);
    season_.Save();
}

// ---------------------------------------------------------------- all rewards
void SeasonPassRewardModel::RefreshState() {
    services_.locks.UpdateState();
    const auto state = services_.season.GetActiveSeasonPassInstanceCustomData();
    states_.clear();
    for (SeasonPassStageSetup& stage : services_.setups.GetStageSetups()) {
        auto& row = states_.emplace_back();
        for (SeasonPassReward& reward : stage.Rewards) {
            const SeasonPassRewardIdentifier id{stage.StageNumber, reward.Tier};
            row.push_back({id, state && Contains(state->RewardsCollected, id.Id()),
                           services_.locks.IsRewardLocked(id),
                           std::make_shared<GameItemsPackage>(std::move(reward.GameItems))});
        }
    }
}

const SeasonPassRewardState* SeasonPassRewardModel::GetRewardState(
    const SeasonPassRewardIdentifier& rewardIdentifier) const {
    const auto [stage, tier] = rewardIdentifier;
    const bool isThere = stage >= 0 && stage < int(states_.size()) && tier >= 0 &&
                         tier < int(states_[std::size_t(stage)].size());
    return isThere ? &states_[std::size_t(stage)][std::size_t(tier)] : nullptr;
}

std::vector<SeasonPassRewardState> SeasonPassRewardModel::GetClaimableRewards() const {
    std::vector<SeasonPassRewardState> claimable;
    for (const auto& row : states_)
        for (const SeasonPassRewardState& one : row)
            if (one.CanClaim()) claimable.push_back(one);
    return claimable;
}

// ---------------------------------------------------------------- claiming
static std::string NameInSeason(const ISeasonPassActiveFeatureRetriever& season,
                                const std::string& prize) {
    const auto active = season.GetActiveFeatureData();
    return Format("{0} {1}", active ? active->Id : "", prize);
}

static GameItemsDistributionPackage PrizeOf(const ISeasonPassActiveFeatureRetriever& season,
                                            const SeasonPassRewardState& reward,
                                            const char* origin) {
    return {*reward.ItemsPackage, origin, NameInSeason(season, reward.Identifier.Id())};
}

bool SeasonPassRewardClaimer::HasClaimedReward(
    const SeasonPassRewardIdentifier& rewardIdentifier) const {
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    return state && Contains(state->RewardsCollected, rewardIdentifier.Id());
}

// Does everything in one frame, so that the items and the claim are saved together, or not at all.
void SeasonPassRewardClaimer::ClaimReward(const SeasonPassRewardState& rewardState) {
    const SeasonPassRewardIdentifier id = rewardState.Identifier;
    if (!rewardState.CanClaim() || HasClaimedReward(id) ||
        !season_.GetActiveSeasonPassInstanceCustomData())
        return;
    distributor_.Distribute(PrizeOf(season_, rewardState, "RewardClaimer"));
    if (const auto state = season_.GetActiveSeasonPassInstanceCustomData())
        state->RewardsCollected.push_back(id.Id());
    for (SeasonPassPayment& pass : season_.GetSeasonPassTypeCustomData().Passes)
        if (pass.Season == season_.GetActiveFeatureData()->Id && pass.Item.amount == id.Tier)
            pass.IsUsedUp = true;
    season_.Save();
    RewardClaimed.Raise(id);
}

// ---------------------------------------------------------------- what is left at the end
std::vector<GameItemAmount> SeasonPassExtraRewards::GetExtraRewards() const {
    std::vector<GameItemAmount> all;
    for (const ISeasonPassExtraRewards* const source : sources_)
        for (GameItemAmount& one : source->GetExtraRewards()) all.push_back(std::move(one));
    return all;
}

std::vector<GameItemsDistributionPackage> SeasonPassUnclaimedRewards::GetPrizes() const {
    constexpr auto origin = "SeasonPassUnclaimedRewards";
    std::vector<GameItemsDistributionPackage> prizes;
    for (const SeasonPassRewardState& one : models_.Create()->GetClaimableRewards())
        prizes.push_back(PrizeOf(season_, one, origin));
    GameItemsPackage extra;
    extra.items = extraRewards_.GetExtraRewards();
    if (!extra.items.empty())
        prizes.push_back({std::move(extra), origin, NameInSeason(season_, "extra")});
    return prizes;
}

void SeasonPassUnclaimedRewards::UpdateUnclaimedRewards() {
    GameItemAmountBag left;
    for (const GameItemsDistributionPackage& prize : GetPrizes())
        left.AddRange(prize.package.items);
    if (left.Items().empty()) return;
    season_.GetSeasonPassTypeCustomData().UnclaimedRewardsData = left.Items();
    season_.Save();
}

void SeasonPassUnclaimedRewards::ClearUnclaimedRewards() {
    season_.GetSeasonPassTypeCustomData().UnclaimedRewardsData.clear();
    season_.Save();
}

std::vector<GameItemAmount> SeasonPassUnclaimedRewards::GetUnclaimedRewards() const {
    return season_.GetSeasonPassTypeCustomData().UnclaimedRewardsData;
}
