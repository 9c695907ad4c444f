#include "TeamCollectionMilestones.h"

#include "TeamCollectionStandings.h"
#include "economy/grants/GameItemsDistributor.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/CommonPresents.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "foundation/collections/contains.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <algorithm>

// ---------------------------------------------------------------- the milestones
static TeamCollectionMilestone MakeMilestone(int points, PresentStyle style,
                                             std::vector<GameItemAmount> items) {
    TeamCollectionMilestone milestone;
    milestone.RequiredPoints = points;
    milestone.Rewards.style = style;
    milestone.Rewards.gameItemsPackage.items = std::move(items);
    return milestone;
}

static std::vector<TeamCollectionMilestone> FallbackMilestones() {
    const auto item = [](const char* key, int amount) {
        return GameItemAmount{{"Inventory", key}, amount};
    };
    const auto lives = [](int seconds) {
        return GameItemAmount{{"LivesManager", "UnlimitedLives"}, seconds};
    };
    return {
        MakeMilestone(250, PresentStyle::Yellow,
                      {lives(900), item("BoosterRocket_Unlimited", 900),
                       item("BoosterBomb_Unlimited", 900), item("BoosterMagic_Unlimited", 900)}),
        MakeMilestone(
            500, PresentStyle::Orange,
            {item("BoosterClearSingle", 1), lives(1800), item("BoosterRocket_Unlimited", 1800),
             item("BoosterBomb_Unlimited", 1800), item("BoosterMagic_Unlimited", 1800)}),
        MakeMilestone(
            1000, PresentStyle::Pink,
            {item("Coin", 1), item("BoosterClearHorizontal", 1), item("BoosterClearVertical", 1),
             item("BoosterClearSingle", 1), item("BoosterShuffle", 1), item("BoosterRocket", 1),
             item("BoosterBomb", 1), item("BoosterMagic", 1)})};
}

// If the run's settings don't have the team's tier, returns the milestones of the nearest one.
std::vector<TeamCollectionMilestone> TeamCollectionMilestones::GetMilestoneRewards() const {
    const auto setup = run_.GetSetupData();
    if (!setup || setup->TieredMilestoneRewards.empty()) return FallbackMilestones();
    const int tier = std::clamp(run_.GetInstanceData()->Tier, 0, GetMaxTier());
    return setup->TieredMilestoneRewards[std::size_t(tier)].MilestoneRewards;
}

int TeamCollectionMilestones::GetMaxTier() const {
    const auto setup = run_.GetSetupData();
    return setup ? std::max(int(setup->TieredMilestoneRewards.size()) - 1, 0) : 0;
}

int TeamCollectionMilestones::GetCurrentTierMaxPoints() const {
    int most = 0;
    for (const TeamCollectionMilestone& one : GetMilestoneRewards())
        most = std::max(most, one.RequiredPoints);
    return most;
}

// Compares with the sum of all milestones, not with the largest: to rise to the next tier, a team
// has to go on after the last chest.
bool TeamCollectionMilestones::HasFinishedAllMilestones() const {
    int all = 0;
    for (const TeamCollectionMilestone& one : GetMilestoneRewards()) all += one.RequiredPoints;
    return standings_.GetTeamScore() >= all;
}

// ---------------------------------------------------------------- the shelves
TeamCollectionMilestoneComponentData CalculateShelves(
    const std::vector<TeamCollectionMilestone>& milestones, int teamScore,
    const std::vector<TeamCollectionMilestoneProgressData>& lastSeen) {
    TeamCollectionMilestoneComponentData shelves;
    int before = 0, left = teamScore;
    for (const TeamCollectionMilestone& one : milestones) {
        const int width = std::max(one.RequiredPoints - before, 0);
        const auto seen = std::ranges::find(lastSeen, one.RequiredPoints,
                                            &TeamCollectionMilestoneProgressData::MilestoneId);
        shelves.push_back({.CanClaim = teamScore >= one.RequiredPoints,
                           .Id = one.RequiredPoints,
                           .RequiredPoints = width,
                           .CurrentProgress = std::clamp(left, 0, width),
                           .LastSeenProgress = seen == lastSeen.end()
                                                   ? 0
                                                   : std::clamp(seen->MilestoneProgress, 0, width),
                           .Rewards = std::make_shared<PresentsRewardPackage>(one.Rewards)});
        before = one.RequiredPoints;
        left -= width;
    }
    return shelves;
}

TeamCollectionMilestoneComponentData TeamCollectionMilestones::GetComponentData() const {
    const auto state = run_.GetInstanceData();
    if (!state) return {};
    auto shelves = CalculateShelves(GetMilestoneRewards(), standings_.GetTeamScore(),
                                    state->LastSeenMilestoneProgress);
    for (TeamCollectionMilestoneData& shelf : shelves) {
        shelf.HasClaimed = IsClaimed(shelf.Id);
        shelf.HasContributed = standings_.GetOwnScore() > 0;
    }
    return shelves;
}

void TeamCollectionMilestones::SetLastSeenMilestoneProgress(
    const TeamCollectionMilestoneComponentData& shown) {
    const auto state = run_.GetInstanceData();
    if (!state) return;
    for (const TeamCollectionMilestoneData& shelf : shown) {
        auto& seen = state->LastSeenMilestoneProgress;
        const auto known =
            std::ranges::find(seen, shelf.Id, &TeamCollectionMilestoneProgressData::MilestoneId);
        if (known == seen.end())
            seen.push_back({shelf.Id, shelf.CurrentProgress});
        else
            known->MilestoneProgress = shelf.CurrentProgress;
    }
    run_.Save();
}

// ---------------------------------------------------------------- chests
// The id contains the profile that joined. So if a guest opens a chest on this device, an account
// that has joined on another device can still open it.
std::string TeamCollectionMilestones::MakePrizeId(const std::string& prize) const {
    return run_.GetFeatureId() + " " + run_.GetInstanceData()->JoinedProfileId + " " + prize;
}

// Also true if the prize was paid before a merge restored an older state of the run.
bool TeamCollectionMilestones::WasPaid(const std::string& prize) const {
    return Inventory::IsPresentKnown(userSettings_, MakePrizeId(prize));
}

bool TeamCollectionMilestones::IsClaimed(int milestoneId) const {
    return Contains(run_.GetInstanceData()->MilestonesClaimed, milestoneId) ||
           WasPaid(std::to_string(milestoneId));
}

std::string TeamCollectionMilestones::TryClaimRewards(int milestoneId) {
    const auto state = run_.GetInstanceData();
    if (!state) return "There is no team event now";
    if (IsClaimed(milestoneId)) return "That chest is already open";
    const std::vector<TeamCollectionMilestone> all = GetMilestoneRewards();
    const auto found =
        std::ranges::find(all, milestoneId, &TeamCollectionMilestone::RequiredPoints);
    if (found == all.end()) return "There is no such chest";
    if (standings_.GetOwnScore() <= 0) return "The player hasn't brought any points";
    if (standings_.GetTeamScore() < milestoneId) return "That shelf isn't full yet";
    distributor_.Distribute(
        MakePrize(found->Rewards, std::to_string(milestoneId), "TeamCollectionRewardClaimer"));
    state->MilestonesClaimed.push_back(milestoneId);
    run_.Save();
    KorvanePlayerPrefs::WriteAtFrameEnd();
    return "";
}

// ---------------------------------------------------------------- the end
GameItemsDistributionPackage TeamCollectionMilestones::MakePrize(
    const PresentsRewardPackage& package, const std::string& name, const char* origin) const {
    return {package.gameItemsPackage, origin, MakePrizeId(name)};
}

TeamCollectionMilestones::Prizes TeamCollectionMilestones::GetEndPrizes() const {
    const auto state = run_.GetInstanceData();
    const auto setup = run_.GetSetupData();
    if (!state || state->EndPaid || standings_.GetOwnScore() < 1) return {};
    constexpr auto origin = "team-collection";
    Prizes due;
    const int rank = standings_.GetOwnRank();
    if (setup && rank >= 1 && rank <= int(setup->LeaderboardRewards.size()) && !WasPaid("place"))
        due.push_back(MakePrize(setup->LeaderboardRewards[std::size_t(rank) - 1], "place", origin));
    for (const TeamCollectionMilestone& one : GetMilestoneRewards())
        if (!IsClaimed(one.RequiredPoints) && standings_.GetTeamScore() >= one.RequiredPoints)
            due.push_back(MakePrize(one.Rewards, std::to_string(one.RequiredPoints), origin));
    return due;
}

std::vector<GameItemAmount> TeamCollectionMilestones::GetUnclaimedRewards() const {
    GameItemAmountBag all;
    for (const GameItemsDistributionPackage& prize : GetEndPrizes())
        all.AddRange(prize.package.items);
    return all.Items();
}

std::shared_ptr<PresentsRewardPackage> TeamCollectionMilestones::MakeEndReward() const {
    std::vector<GameItemAmount> due = GetUnclaimedRewards();
    if (due.empty()) return nullptr;
    auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage.items = std::move(due);
    return package;
}

void TeamCollectionMilestones::PayEndRewards() {
    const auto state = run_.GetInstanceData();
    const Prizes due = GetEndPrizes();
    if (!state || std::exchange(state->EndPaid, true)) return;
    lastPaidRunId_ = run_.GetFeatureId();
    for (const TeamCollectionMilestone& one : GetMilestoneRewards())
        if (standings_.GetTeamScore() >= one.RequiredPoints &&
            !Contains(state->MilestonesClaimed, one.RequiredPoints))
            state->MilestonesClaimed.push_back(one.RequiredPoints);
    for (const GameItemsDistributionPackage& prize : due) distributor_.Distribute(prize);
    run_.Save();
    KorvanePlayerPrefs::WriteAtFrameEnd();
}
