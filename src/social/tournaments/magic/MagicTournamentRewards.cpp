#include "MagicTournamentRewards.h"

#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "foundation/flows/run_flow.h"
#include "foundation/text/format.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <algorithm>

namespace tournaments {
// ---------------------------------------------------------------- finding the prize
using OptionalPackage = std::optional<GameItemsPackage>;

static OptionalPackage FirstWithItems(const OptionalPackage& ofRun,
                                      const OptionalPackage& ofSettings) {
    return ofRun && !ofRun->items.empty() ? ofRun : ofSettings;
}

MagicTournamentPrizes MagicTournamentRewards::GetRunPrizes() const {
    const auto metaData = activation_.GetMetaData();
    return metaData ? MagicTournamentPrizes(*metaData) : MagicTournamentPrizes();
}

OptionalPackage MagicTournamentRewards::GetStartRewardsGameItemsPackage() const {
    return FirstWithItems(GetRunPrizes().StartRewards, config_.Get()->StartRewards);
}

OptionalPackage MagicTournamentRewards::GetEndRewardsGameItemsPackage(int rank) const {
    const MagicTournamentPrizes ofRun = GetRunPrizes();
    const auto config = config_.Get();
    const RankRewardPackages& table =
        ofRun.RankRewards.empty() ? config->RankRewards : ofRun.RankRewards;
    const auto found = std::ranges::find_if(table, [rank](const auto& row) {
        return row.MinimumRank <= rank && rank <= row.MaximumRank;
    });
    return found != table.end() ? found->Rewards
                                : FirstWithItems(ofRun.DefaultRewards, config->DefaultRewards);
}

// ---------------------------------------------------------------- paying
static constexpr auto retryTag = "tournamentRepeat";

std::string MagicTournamentRewards::MakePrizeId(std::string_view prize) const {
    return Format("{0} {1} {2}", activation_.FeatureID(), prize,
                  activation_.Data()->TournamentRepeatCounter);
}

// Skips a prize whose id is known. For example, it was paid before a merge replaced this
// Shimmerfest with an earlier one whose prize was still due.
MagicTournamentRewards::Paid MagicTournamentRewards::Pay(std::string_view prize,
                                                         const GameItemsPackage& package,
                                                         const std::function<void()>& mark) {
    const auto markAndSave = [&] {
        mark();
        activation_.Save();
    };
    std::string name = MakePrizeId(prize);
    if (Inventory::IsPresentKnown(userSettings_, name)) {
        markAndSave();
        return nullptr;
    }
    return PayReward(visualRewardFactory_, distributor_,
                     {{package, MagicTournamentFeatureName::PASCAL_NAME, std::move(name)}},
                     markAndSave);
}

void MagicTournamentRewards::PayStart() {
    const OptionalPackage package = GetStartRewardsGameItemsPackage();
    if (StartRewardClaimed() || !package) return;
    unshownStartReward_ = Pay("start", *package, [data = activation_.Data()] {
        data->RepeatingTournament = false;
        data->StartRewardClaimed = true;
    });
}

void MagicTournamentRewards::PayEnd() {
    if (EndRewardClaimed() || !model_.FinalRankPresented()) return;
    const auto mark = [data = activation_.Data()] { data->HasClaimedTournamentReward = true; };
    const OptionalPackage package = GetEndRewardsGameItemsPackage(model_.Rank());
    if (package && !package->items.empty()) {
        unshownEndReward_ = Pay("place", *package, mark);
    } else {
        mark();
        activation_.Save();
    }
}

void MagicTournamentRewards::RefundRetry(int cost) {
    distributor_.Distribute(
        {{.items = {{{"Inventory", InventoryItem::Coin}, cost}}}, retryTag, MakePrizeId("retry")});
}

MagicTournamentRewards::Paid MagicTournamentRewards::ClaimStart() {
    PayStart();
    return std::exchange(unshownStartReward_, nullptr);
}

MagicTournamentRewards::Paid MagicTournamentRewards::ClaimEnd() {
    PayEnd();
    return std::exchange(unshownEndReward_, nullptr);
}

// ---------------------------------------------------------------- retries
bool MagicTournamentRepeatChecker::CanRepeatTournament() const {
    const auto config = config_.Get();
    return config->AllowRetry && (!config->DontAllowRetryAfterWinning || model_.Rank() != 1) &&
           (config->InfiniteRetries || activation_.Data()->TournamentRepeatCounter < 1);
}

int MagicTournamentRepeatChecker::GetRetryCost() const { return config_.Get()->RetryCost; }

bool MagicTournamentRepeatChecker::CanAddUnlimitedLives() const {
    return config_.Get()->RetryUnlimitedLives;
}

void MagicTournamentRepeatChecker::RepeatTournament() {
    const auto data = activation_.Data();
    data->JoinedInstanceId.clear();
    data->TournamentBucketId.clear();
    data->HasClaimedTournamentReward = false;
    data->Score = data->Rank = data->Tier = data->LastScore = 0;
    data->TournamentEndTimestamp = 0;
    data->JoinedProfiles.clear();
    data->RankPresented = data->FinalRankPresented = false;
    data->TimesMainViewShown = 0;
    data->StartRewardClaimed = false;
    data->RepeatingTournament = true;
    ++data->TournamentRepeatCounter;
    activation_.Save();
}

bool MagicTournamentRepeatChecker::IsWaitingToBeJoined() const {
    const auto data = activation_.Data();
    return data->TournamentRepeatCounter > 0 && data->TournamentEndTimestamp == 0;
}

void MagicTournamentRepeatChecker::SetRepeatingTournament(bool waits) {
    activation_.Data()->RepeatingTournament = waits;
    activation_.Save();
}

// Sells nothing until the last prize can be paid, because that prize would be lost.
Routine MagicTournamentRepeater::TryAndRepeatTournament(EnumeratorResult<bool> repeatResult) {
    const int cost = checker_.GetRetryCost();
    repeatResult.value = false;
    if (inventory_.GetAmount(InventoryItem::Coin) < cost) {
        co_yield RunFlow(shopViewFlowFactory_.CreateFlow(cost));
        co_return;
    }
    if (!rewards_.IsEndRewardReady()) co_return;
    inventory_.Consume(InventoryItem::Coin, cost, retryTag);
    rewards_.PayEnd();
    checker_.RepeatTournament();
    Inventory::NoteCommonPresent(userSettings_, rewards_.MakePrizeId("price"),
                                 {{InventoryItem::Coin, -cost}});
    KorvanePlayerPrefs::WriteAtFrameEnd();
    repeatResult.value = true;
}

void MagicTournamentRepeater::RefundRetry() {
    checker_.SetRepeatingTournament(false);
    rewards_.RefundRetry(checker_.GetRetryCost());
}
}  // namespace tournaments
