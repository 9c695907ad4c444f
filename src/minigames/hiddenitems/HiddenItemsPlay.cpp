#include "HiddenItemsPlay.h"

#include "HiddenItemsAnalytics.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/text/format.h"
#include "persistence/store/KorvanePlayerPrefs.h"

HiddenItemsPlay::HiddenItemsPlay(const HiddenItemsPlayServices& services,
                                 IFindHiddenItemsContent& content,
                                 const IFindHiddenItemsActivator& activator,
                                 const IFindHiddenItemsProgression& progression,
                                 IFindHiddenItemsRewards& rewards, IHiddenItemsEvents& events,
                                 FindHiddenItemsGameboardStateController& gameboardState,
                                 const FindHiddenItemsGameboardFactory& gameboards,
                                 const HiddenItemsAnalytics& analytics)
    : services_(services),
      content_(content),
      activator_(activator),
      progression_(progression),
      rewards_(rewards),
      gameboardState_(gameboardState),
      gameboards_(gameboards),
      analytics_(analytics),
      gameboard_(events, gameboardState),
      tierCompleted_(events.ProgressionChanged.Connect(
          [this] { analytics_.LogTierCompleted(progression_.CurrentTierIndex()); })),
      rewardCollected_(events.RewardCollected.Connect(
          [this](int tier) { analytics_.LogRewardsReceived(tier + 1); })),
      dropped_(services_.features.OnFeatureDropped.Connect(
          [this](const FeatureData& run, const UnpaidPrizesGetter& getRest) {
              if (run.Type != FindHiddenItemsFeatureHandler::type) return;
              for (const auto& prize : getRest([this] { return Unclaimed(); }))
                  services_.distributor.Distribute(prize);
          })) {}

IFindHiddenItemsGameboard* HiddenItemsPlay::OpenGameboard() {
    if (!activator_.IsActive() || progression_.IsMaximumTierReached()) return nullptr;
    const auto* const composition =
        content_.AreAssetsAvailable() ? content_.FindComposition(rewards_.TierCount()) : nullptr;
    if (!composition) return nullptr;
    gameboards_.Create(composition->GetGameboardAsset(progression_.CurrentTierIndex()));
    return &gameboard_;
}

// ---------------------------------------------------------------- sweeping
// Two devices may sweep the same board, and a merge keeps only one device's board. So each stroke
// is noted with its number: the third one on a board costs one broom, even if both devices have
// made it.
std::string HiddenItemsPlay::Sweep(int boardX, int boardY) {
    const char* const tool = InventoryItem::FindHiddenItemsObstacleRemover;
    if (isBoardMovingOut && !progression_.IsMaximumTierReached())
        return "The next board is on its way";
    if (!gameboardState_.CanContinue() && !OpenGameboard()) return "There is nothing to sweep now";
    if (services_.inventory.GetAmount(tool) < 1) return "There is no broom left";
    if (!gameboard_.IsObstacleAt(boardX, boardY))
        return Format("There is no heap at {0} {1}", boardX, boardY);
    const std::string stroke = Format("{0} {1} heap {2}", activator_.FeatureInstanceId(),
                                      progression_.CurrentTierIndex(), HeapsLeft());
    gameboard_.RemoveObstacle(boardX, boardY);
    services_.inventory.Consume(tool, 1, "hiddenItemsEvent");
    Inventory::NoteCommonPresent(services_.userSettings, stroke, {{tool, -1}});
    LogSweep(boardX, boardY);
    KorvanePlayerPrefs::WriteAtFrameEnd();
    HeapCleared.Raise(boardX, boardY);
    return {};
}

// Only the lower left cell of a thing counts as a hit.
void HiddenItemsPlay::LogSweep(int boardX, int boardY) const {
    const int left = services_.inventory.GetAmount(InventoryItem::FindHiddenItemsObstacleRemover);
    for (const HiddenItemData& item : gameboard_.EnumerateHiddenItemData())
        if (item.x == boardX && item.y == boardY)
            return analytics_.LogItemHit(boardX, boardY, item.id, left);
    analytics_.LogItemMiss(boardX, boardY, left);
}

// ---------------------------------------------------------------- chests
GameItemsDistributionPackage HiddenItemsPlay::PrizeOf(int tierIndex) const {
    return {rewards_.GetRewardsForTier(tierIndex), "hidden-items",
            Format("{0} {1}", activator_.FeatureInstanceId(), tierIndex)};
}

std::string HiddenItemsPlay::Claim(int tierIndex) {
    if (!rewards_.HasRewardsForTier(tierIndex))
        return Format("There is nothing to claim in tier {0}", tierIndex + 1);
    const PaidReward paid =
        PayReward(services_.visualRewardFactory, services_.distributor, {PrizeOf(tierIndex)},
                  [&] { rewards_.ClaimRewardsForTier(tierIndex); });
    ChestOpened.Raise(tierIndex, paid);
    return {};
}

std::vector<GameItemsDistributionPackage> HiddenItemsPlay::Unclaimed() const {
    std::vector<GameItemsDistributionPackage> unclaimed;
    for (int tier = 0; tier < rewards_.TierCount(); ++tier)
        if (rewards_.HasRewardsForTier(tier)) unclaimed.push_back(PrizeOf(tier));
    return unclaimed;
}

void HiddenItemsPlay::GrantUnclaimedRewards() {
    for (const auto& prize : Unclaimed()) services_.distributor.Distribute(prize);
    rewards_.ClaimAll();
}
