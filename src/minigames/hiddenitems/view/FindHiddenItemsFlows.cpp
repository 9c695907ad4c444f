#include "FindHiddenItemsFlows.h"

#include "FindHiddenItemsView.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "minigames/hiddenitems/HiddenItemsPlay.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

static constexpr auto broomItem = InventoryItem::FindHiddenItemsObstacleRemover;

Routine FindHiddenItemsEndedFlow::Run() {
    if (!s_.assets.AreAssetsAvailable()) return {};
    FindHiddenItemsEndedView& view = s_.assets.GetAssetModel().CreateFindHiddenItemsEndedView();
    return ShowUntil(s_.viewPresentation, view, view.OnTap);
}

static Routine ShowInfo(const FindHiddenItemsFlowServices& s) {
    FindHiddenItemsInfoView& view = s.assets.GetAssetModel().CreateFindHiddenItemsInfoView();
    return ShowUntil(s.viewPresentation, view, view.OnClose);
}

// ---------------------------------------------------------------- the visit
Routine FindHiddenItemsMainFlow::Run() {
    if (!s_.assets.AreAssetsAvailable() || !s_.activator.IsActive()) return {};
    runId_ = s_.activator.FeatureInstanceId();
    view_ = s_.assets.GetAssetModel().CreateFindHiddenItemsView();
    view_->Rewards().Initialize(ListRewards(s_.rewards, s_.progression), s_.assets.GetAssetModel(),
                                s_.icons);
    const int tier = s_.progression.CurrentTierIndex();
    view_->Holders().ShowHolder(HolderOf(tier), HolderOf(tier + 1));
    if (!ShowGameboard()) view_->EnableCompletedFeatureContainer();
    Connect();
    return ShowDuring(s_.viewPresentation, view_, Stay());
}

TemplatePath FindHiddenItemsMainFlow::HolderOf(int tierIndex) const {
    return s_.assets.GetAssetModel().GetFindHiddenItemsHolderDatabase().GetHolderForTier(
        s_.rewards.TierCount(), tierIndex);
}

bool FindHiddenItemsMainFlow::ShowGameboard() {
    const IFindHiddenItemsGameboard* const board = s_.play.OpenGameboard();
    if (!board) return false;
    const FindHiddenItemsAssetModel& assets = s_.assets.GetAssetModel();
    const auto* const composition =
        assets.GetFindHiddenItemsCompositionDatabase().GetCompositionForNumberOfTiers(
            s_.rewards.TierCount());
    view_->Gameboard().SpawnGameboard(assets, *board, composition->obstacle, view_->Holders());
    heaps_ = s_.play.Heaps();
    return true;
}

void FindHiddenItemsMainFlow::Connect() {
    const auto keep = [this](Connection heard) { connections_.push_back(std::move(heard)); };
    keep(view_->OnClose.Connect([this] { OnClose(); }));
    keep(view_->OnInfoButtonPressed.Connect([this] {
        if (dialogs_.IsDone()) dialogs_.Run(ShowInfo(s_));
    }));
    keep(view_->Gameboard().ObstacleTapped.Connect([this](int x, int y) {
        if (s_.inventory.GetAmount(broomItem) < 1)
            view_->ShowNoBroomsLeft();
        else
            s_.play.Sweep(x, y);
    }));
    keep(view_->Rewards().ClaimPressed.Connect([this](int tier) {
        // Another device may have opened this chest already.
        if (!s_.play.Claim(tier).empty())
            view_->Rewards().UpdateRewards(ListRewards(s_.rewards, s_.progression));
    }));
    keep(s_.play.ItemRevealed().Connect([this](const std::string& item) {
        view_->Gameboard().AnimateItemRevealed(item, view_->Holders());
    }));
    keep(s_.events.ProgressionChanged.Connect([this] {
        s_.play.isBoardLeaving = true;
        changes_.Run(UpdateForNewTier());
    }));
    keep(s_.play.HeapCleared.Connect([this](int x, int y) { OnHeapCleared(x, y); }));
    keep(s_.play.ChestOpened.Connect(
        [this](int tier, const PaidReward& paid) { OnChestOpened(tier, paid); }));
}

// False if a merge has ended the run or changed the board, so that the view is out of date.
bool FindHiddenItemsMainFlow::IsSameRun() const {
    return s_.activator.FeatureInstanceId() == runId_ &&
           (s_.play.isBoardLeaving || !heaps_ || heaps_ == s_.play.Heaps());
}

bool FindHiddenItemsMainFlow::IsBusy() const {
    return !changes_.IsDone() || !view_->Gameboard().IsAtRest();
}

Routine FindHiddenItemsMainFlow::Stay() {
    co_yield OnExit([&play = s_.play] { play.isBoardLeaving = false; });
    co_yield s_.viewPresentation.WaitForAnimatingViews();
    if (s_.activator.HasExpired()) changes_.Run(GiveAllUnclaimedRewards());
    while (view_ && running_ && IsSameRun()) {
        view_->ShowBrooms(s_.inventory.GetAmount(broomItem));
        dialogs_.Step();
        changes_.Step();
        view_->isBusy = IsBusy();
        co_yield NextStep;
    }
    connections_.clear();
}

// ---------------------------------------------------------------- sweeping
void FindHiddenItemsMainFlow::OnHeapCleared(int x, int y) {
    heaps_ = s_.play.Heaps();
    view_->Gameboard().AnimateDestroyObstacle(x, y);
    if (s_.play.isBoardLeaving) view_->Gameboard().AnimateDestroyAllObstacles();
}

// The last board stays visible. Only the next visit shows that everything is done.
Routine FindHiddenItemsMainFlow::UpdateForNewTier() {
    const int tier = s_.progression.CurrentTierIndex();
    co_yield FiberHelper::Wait(0.5f);
    while (!view_->Gameboard().IsDone()) co_yield NextStep;
    const FindHiddenItemsRewardView* const chest = view_->Rewards().GetRewardView(tier - 1);
    if (chest) co_yield view_->Holders().FinishHolder(chest->ChestTargetPivot());
    view_->Rewards().AnimateBounceReward(tier - 1);
    view_->Rewards().UpdateRewards(ListRewards(s_.rewards, s_.progression));
    if (s_.progression.IsMaximumTierReached()) co_return;
    co_yield view_->Holders().UpdateHolders(HolderOf(tier + 1));
    co_yield view_->Gameboard().AnimateOut();
    if (!ShowGameboard()) co_return;
    co_yield view_->Gameboard().AnimateIn();
    s_.play.isBoardLeaving = false;
}

// ---------------------------------------------------------------- chests
// Another chest may still be flying from the shelf, so both run in parallel.
void FindHiddenItemsMainFlow::OnChestOpened(int tierIndex, const PaidReward& paid) {
    auto* const chest = view_->Rewards().GetRewardView(tierIndex);
    if (!chest) return;
    chest->Show(FindHiddenItemsReward::ClaimState::Claimed);
    changes_.Run(
        RunFlow(s_.rewardFlowFactory.CreateFloatAwayFlow(paid, chest->RewardFlyAwayPivot())));
}

// Opens the chests one after another. The player may open some in the meantime.
Routine FindHiddenItemsMainFlow::GiveAllUnclaimedRewards() {
    for (int tier = 0; tier < s_.rewards.TierCount(); ++tier) {
        if (!s_.rewards.HasRewardsForTier(tier)) continue;
        co_yield FiberHelper::Wait(view_->Rewards().giveRewardsDelay);
        s_.play.Claim(tier);
    }
}

// ---------------------------------------------------------------- leaving
// Brooms are lost after the run, so players who could still use them are asked first.
void FindHiddenItemsMainFlow::OnClose() {
    const bool losesBrooms = s_.activator.HasExpired() && s_.inventory.GetAmount(broomItem) > 0;
    if (!losesBrooms)
        running_ = false;
    else if (s_.progression.IsMaximumTierReached())
        LeaveBrooms();
    else if (dialogs_.IsDone())
        dialogs_.Run(AskBeforeClosing());
}

void FindHiddenItemsMainFlow::LeaveBrooms() {
    s_.inventory.Set(broomItem, 0, "hidden-items");
    running_ = false;
}

Routine FindHiddenItemsMainFlow::AskBeforeClosing() {
    const Ref<HiddenItemsLastChanceToUseCurrencyView> view =
        s_.assets.GetAssetModel().CreateHiddenItemsLastChanceToUseCurrencyView();
    const ViewAnswer<bool> leaves{{view->OnClose, true}, {view->OnCancel, false}};
    co_yield ShowUntil(s_.viewPresentation, view, leaves);
    if (leaves.Or(false)) LeaveBrooms();
}
