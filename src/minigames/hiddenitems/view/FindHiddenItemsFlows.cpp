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
    if (!services_.assets.AreAssetsAvailable()) return {};
    FindHiddenItemsEndedView& view =
        services_.assets.GetAssetModel().CreateFindHiddenItemsEndedView();
    return ShowUntil(services_.viewPresentation, view, view.OnTap);
}

static Routine ShowInfo(const FindHiddenItemsFlowServices& s) {
    FindHiddenItemsInfoView& view = s.assets.GetAssetModel().CreateFindHiddenItemsInfoView();
    co_yield ShowUntil(s.viewPresentation, view, view.OnClose);
}

// ---------------------------------------------------------------- the visit
Routine FindHiddenItemsMainFlow::Run() {
    if (!services_.assets.AreAssetsAvailable() || !services_.activator.IsActive()) return {};
    runId_ = services_.activator.FeatureInstanceId();
    view_ = services_.assets.GetAssetModel().CreateFindHiddenItemsView();
    view_->Rewards().Initialize(ListRewards(services_.rewards, services_.progression),
                                services_.assets.GetAssetModel(), services_.icons);
    const int tier = services_.progression.CurrentTierIndex();
    view_->Holders().ShowHolder(HolderOf(tier), HolderOf(tier + 1));
    if (!ShowGameboard()) view_->EnableCompletedFeatureContainer();
    Connect();
    return ShowDuring(services_.viewPresentation, view_, RunUntilClosed());
}

TemplatePath FindHiddenItemsMainFlow::HolderOf(int tierIndex) const {
    return services_.assets.GetAssetModel().GetFindHiddenItemsHolderDatabase().GetHolderForTier(
        services_.rewards.TierCount(), tierIndex);
}

bool FindHiddenItemsMainFlow::ShowGameboard() {
    const IFindHiddenItemsGameboard* const board = services_.play.OpenGameboard();
    if (!board) return false;
    const FindHiddenItemsAssetModel& assets = services_.assets.GetAssetModel();
    const auto* const composition =
        assets.GetFindHiddenItemsCompositionDatabase().GetCompositionForNumberOfTiers(
            services_.rewards.TierCount());
    view_->Gameboard().SpawnGameboard(assets, *board, composition->obstacle, view_->Holders());
    heaps_ = services_.play.Heaps();
    return true;
}

void FindHiddenItemsMainFlow::Connect() {
    const auto keep = [this](Connection heard) { connections_.push_back(std::move(heard)); };
    keep(view_->OnClose.Connect([this] { OnClose(); }));
    keep(view_->OnInfoButtonPressed.Connect([this] {
        if (dialogs_.IsDone()) dialogs_.Run(ShowInfo(services_));
    }));
    keep(view_->Gameboard().ObstacleTapped.Connect([this](int x, int y) {
        if (services_.inventory.GetAmount(broomItem) < 1)
            view_->ShowNoBroomsLeft(services_.activator.HasExpired());
        else
            services_.play.Sweep(x, y);
    }));
    keep(view_->Rewards().ClaimPressed.Connect([this](int tier) {
        // Another device may have opened this chest already.
        if (!services_.play.Claim(tier).empty())
            view_->Rewards().UpdateRewards(ListRewards(services_.rewards, services_.progression));
    }));
    keep(services_.play.ItemRevealed().Connect([this](const std::string& item) {
        view_->Gameboard().AnimateItemRevealed(item, view_->Holders());
    }));
    keep(services_.events.ProgressionChanged.Connect([this] {
        services_.play.isBoardMovingOut = true;
        changes_.Run(UpdateForNewTier());
    }));
    keep(services_.play.HeapCleared.Connect([this](int x, int y) { OnHeapCleared(x, y); }));
    keep(services_.play.ChestOpened.Connect(
        [this](int tier, const PaidReward& paid) { OnChestOpened(tier, paid); }));
}

// False if a merge has ended the run or changed the board, so that the view is out of date.
bool FindHiddenItemsMainFlow::IsSameRun() const {
    return services_.activator.FeatureInstanceId() == runId_ &&
           (services_.play.isBoardMovingOut || !heaps_ || heaps_ == services_.play.Heaps());
}

bool FindHiddenItemsMainFlow::IsBusy() const {
    return !changes_.IsDone() || !view_->Gameboard().IsAtRest();
}

Routine FindHiddenItemsMainFlow::RunUntilClosed() {
    co_yield OnExit([&play = services_.play] { play.isBoardMovingOut = false; });
    co_yield services_.viewPresentation.WaitForAnimatingViews();
    if (services_.activator.HasExpired()) changes_.Run(GiveAllUnclaimedRewards());
    while (view_ && running_ && IsSameRun()) {
        view_->ShowBrooms(services_.inventory.GetAmount(broomItem));
        dialogs_.Step();
        changes_.Step();
        view_->isBusy = IsBusy();
        co_yield NextStep;
    }
    connections_.clear();
}

// ---------------------------------------------------------------- sweeping
void FindHiddenItemsMainFlow::OnHeapCleared(int x, int y) {
    heaps_ = services_.play.Heaps();
    view_->Gameboard().AnimateDestroyObstacle(x, y);
    if (services_.play.isBoardMovingOut) view_->Gameboard().AnimateDestroyAllObstacles();
}

// The last board stays visible. Only the next visit shows that everything is done.
Routine FindHiddenItemsMainFlow::UpdateForNewTier() {
    const int tier = services_.progression.CurrentTierIndex();
    co_yield FiberHelper::Wait(0.5f);
    while (!view_->Gameboard().IsDone()) co_yield NextStep;
    const FindHiddenItemsRewardView* const chest = view_->Rewards().GetRewardView(tier - 1);
    if (chest) co_yield view_->Holders().FinishHolder(chest->ChestTargetPivot());
    view_->Rewards().AnimateBounceReward(tier - 1);
    view_->Rewards().UpdateRewards(ListRewards(services_.rewards, services_.progression));
    if (services_.progression.IsMaximumTierReached()) co_return;
    co_yield view_->Holders().UpdateHolders(HolderOf(tier + 1));
    co_yield view_->Gameboard().AnimateOut();
    if (!ShowGameboard()) co_return;
    co_yield view_->Gameboard().AnimateIn();
    services_.play.isBoardMovingOut = false;
}

// ---------------------------------------------------------------- chests
// Another chest may still be flying from the shelf, so both run in parallel.
void FindHiddenItemsMainFlow::OnChestOpened(int tierIndex, const PaidReward& paid) {
    auto* const chest = view_->Rewards().GetRewardView(tierIndex);
    if (!chest) return;
    chest->Show(FindHiddenItemsReward::ClaimState::Claimed);
    changes_.Run(RunFlow(
        services_.rewardFlowFactory.CreateFloatAwayFlow(paid, chest->RewardFlyAwayPivot())));
}

// Opens the chests one after another. The player may open some in the meantime.
Routine FindHiddenItemsMainFlow::GiveAllUnclaimedRewards() {
    for (int tier = 0; tier < services_.rewards.TierCount(); ++tier) {
        if (!services_.rewards.HasRewardsForTier(tier)) continue;
        co_yield FiberHelper::Wait(view_->Rewards().giveRewardsDelay);
        services_.play.Claim(tier);
    }
}

// ---------------------------------------------------------------- leaving
// Brooms are lost after the run, so players who could still use them are asked first.
void FindHiddenItemsMainFlow::OnClose() {
    const bool losesBrooms =
        services_.activator.HasExpired() && services_.inventory.GetAmount(broomItem) > 0;
    if (!losesBrooms)
        running_ = false;
    else if (services_.progression.IsMaximumTierReached())
        DiscardBrooms();
    else if (dialogs_.IsDone())
        dialogs_.Run(AskBeforeClosing());
}

void FindHiddenItemsMainFlow::DiscardBrooms() {
    services_.inventory.Set(broomItem, 0, "hidden-items");
    running_ = false;
}

Routine FindHiddenItemsMainFlow::AskBeforeClosing() {
    const Ref<HiddenItemsLastChanceToUseCurrencyView> view =
        services_.assets.GetAssetModel().CreateHiddenItemsLastChanceToUseCurrencyView();
    const ViewAnswer<bool> leaves{{view->OnClose, true}, {view->OnCancel, false}};
    co_yield ShowUntil(services_.viewPresentation, view, leaves);
    if (leaves.ValueOr(false)) DiscardBrooms();
}
