#include "LumoraEocTournamentRewards.h"

#include "boot/configuration/IConfigGetter.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/InventoryKey.h"
#include "foundation/text/format.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/languages/L.h"

namespace tournaments {
// ---------------------------------------------------------------- claimed goals
int LumoraEocTournamentPersistedState::GetHighestClaimedGoalRewardIndex() const {
    const auto run = activation_.Data();
    return run ? run->HighestClaimedRewardIndex : -1;
}

void LumoraEocTournamentPersistedState::SetHighestClaimedGoalRewardIndex(int value) {
    const auto run = activation_.Data();
    if (!run) return;
    run->HighestClaimedRewardIndex = value;
    activation_.Save();
}

int LumoraEocTournamentPersistedState::GetHighestClaimedIndividualRewardIndex() const {
    const auto run = activation_.Data();
    return run ? run->HighestClaimedIndividualRewardIndex : -1;
}

void LumoraEocTournamentPersistedState::SetHighestClaimedIndividualRewardIndex(int value) {
    const auto run = activation_.Data();
    if (!run) return;
    run->HighestClaimedIndividualRewardIndex = value;
    activation_.Save();
}

// ---------------------------------------------------------------- prizes
TournamentRewards LumoraEocTournamentRewards::GetTournamentRewards() const {
    return TournamentRewards::CreateFromConfigWithRankRewards(*config_.Get(),
                                                              activation.GetMetaData().get());
}

GameItemsPackage LumoraEocTournamentRewards::ConvertToGameItemsPackage(const Items& itemAmounts) {
    GameItemsPackage package;
    for (const ItemAmount& item : itemAmounts)
        package.items.push_back({ItemOfKey(item.itemId), item.amount});
    return package;
}

// ---------------------------------------------------------------- paying
// Skips prizes that this run has already paid. A merge may have replaced the run with an earlier
// one whose prize was still due. When this run begins again after that, its saved data no longer
// shows what was paid.
void LumoraEocTournamentPayments::AddPrize(Prizes& due, const std::string& name,
                                           const Items& prize) const {
    std::string commonName = Format("{0} {1}", services_.activation.FeatureID(), name);
    if (!prize.empty() && !Inventory::IsPresentKnown(services_.userSettings, commonName))
        due.push_back({LumoraEocTournamentRewards::ConvertToGameItemsPackage(prize),
                       LumoraEocTournamentFeatureHandler::featureName, std::move(commonName)});
}

void LumoraEocTournamentPayments::ClaimSharedGoals(Prizes& due, int totalScore) {
    const GoalList goals = services_.goals.Get();
    const int last = services_.goalProgression.GetHighestUnlockedGoalIndex(totalScore);
    for (int i = services_.goalProgression.GetHighestClaimedGoalIndex() + 1; i <= last; ++i) {
        AddPrize(due, Format("shared {0}", i), RewardsOf(goals, i));
        services_.state.SetHighestClaimedGoalRewardIndex(i);
        services_.goalAnalytics.LogGoalObtained(i);
    }
}

void LumoraEocTournamentPayments::ClaimOwnGoals(Prizes& due, int score) {
    const int last = services_.ownGoals.GetHighestUnlockedIndividualRewardIndex(score);
    for (int i = services_.ownGoals.GetHighestClaimedIndividualRewardIndex(); i <= last; ++i) {
        AddPrize(due, Format("own {0}", i), services_.ownGoals.GetRewardsForGoalIndex(i));
        services_.ownGoals.MarkIndividualRewardClaimed(i + 1);
    }
}

LumoraEocTournamentPayments::Paid LumoraEocTournamentPayments::CreateVisualReward(
    const Items& itemAmounts) const {
    const auto present = std::make_shared<PresentsRewardPackage>();
    present->gameItemsPackage = LumoraEocTournamentRewards::ConvertToGameItemsPackage(itemAmounts);
    const Paid paid = services_.visualRewardFactory.CreateVisualReward(present);
    paid->viewSetup.showExternalWidget = true;
    return paid;
}

LumoraEocTournamentPayments::Paid LumoraEocTournamentPayments::Give(const Prizes& due) {
    const auto save = [this] { services_.activation.Save(); };
    if (due.empty()) {
        save();
        KorvanePlayerPrefs::WriteAtFrameEnd();
        return {};
    }
    const Paid paid = PayReward(services_.visualRewardFactory, services_.distributor, due, save);
    paid->viewSetup.showExternalWidget = true;
    return paid;
}

LumoraEocTournamentPayments::Paid LumoraEocTournamentPayments::GiveGoalRewards(
    const ITournamentLeaderboard& leaderboard) {
    Prizes due;
    ClaimSharedGoals(due, leaderboard.GetTotalScore());
    const std::size_t shared = due.size();
    ClaimOwnGoals(due, leaderboard.GetUserScore());
    if (due.empty()) return nullptr;
    const Paid paid = Give(due);
    if (shared == due.size()) paid->viewSetup.subtitle = L::Get("You all won this together.");
    return paid;
}

LumoraEocTournamentPayments::Paid LumoraEocTournamentPayments::GiveRankAndGoalRewards(
    const ITournamentLeaderboard& leaderboard) {
    Prizes due;
    if (!services_.rewards.HasClaimedTournamentReward())
        AddPrize(due, "place", services_.rewards.GetRankRewards(leaderboard.GetUserRank()));
    services_.rewards.ClaimTournamentReward();
    ClaimSharedGoals(due, leaderboard.GetTotalScore());
    ClaimOwnGoals(due, leaderboard.GetUserScore());
    return Give(due);
}
}  // namespace tournaments
