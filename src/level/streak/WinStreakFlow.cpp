#include "WinStreakFlow.h"

#include "WinStreakProgressBar.h"
#include "WinStreakRewardDelivery.h"
#include "board/play/IGameboardFacade.h"
#include "engine/assets/asset_loader.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"
#include "level/next/ILevelInfo.h"
#include "level/start/BoosterMapping.h"
#include "level/start/PieceToBoardAnimation.h"
#include "level/view/IGameViewController.h"
#include "ui/views/elements/ElementIds.h"

#include <algorithm>

static constexpr LogCategory winStreakLog{"WinStreak"};

std::unique_ptr<IWinStreakFlow> WinStreakFlowFactory::CreateRewardFlow(
    const ILevelInfo& flowInfo, IGameViewController& gameViewController,
    IGameboardFacade& gameboard) {
    if (!FlowContextMatching::IsMainFlow(flowInfo.Context()))
        return std::make_unique<DummyWinStreakFlow>();
    return std::make_unique<WinStreakFlow>(winStreak_, gameboard, gameViewController);
}

// ---------------------------------------------------------------- the delivery
std::vector<WinStreakItemAmount> DeliverableBoosters(TierRewards rewards) {
    std::erase_if(rewards.boosters, [](const WinStreakItemAmount& entry) {
        const bool isPiece = !BoosterMapping::GetPieceIdFromItem(entry.itemId).empty();
        if (!isPiece)
            Log::Warning(winStreakLog, "The streak can't bring \"{0}\", because it isn't a piece",
                         entry.itemId);
        return !isPiece || entry.amount < 1;
    });
    return std::move(rewards.boosters);
}

// The view may be closed at any moment.
Routine WinStreakFlow::RunFrom(std::string elementId) {
    if (!winStreak_.IsAvailable()) co_return;
    std::vector<WinStreakItemAmount> boosters =
        DeliverableBoosters(winStreak_.GetCurrentTierRewards());
    if (boosters.empty()) co_return;
    gameView_ = gameViewController_.ViewTransform();
    const int tier = winStreak_.CurrentTier();
    // Hides the panel, which is already visible after a tutorial about a booster.
    gameViewController_.AnimateElementOut(ElementIds::InGameBoostersPanel);
    const Ref<WinStreakRewardDelivery> delivery =
        Assets::Create<WinStreakRewardDelivery>(WinStreakRewardDelivery::path, *gameView_);
    gameViewController_.AttachToElement(elementId, delivery->Owner());
    co_yield FiberHelper::RunParallel(
        {gameViewController_.RunAnimateElementIn(elementId), delivery->AnimateTier(tier)});
    co_yield GiveRewards(delivery, std::move(boosters), tier);
    if (!delivery) co_return;
    co_yield FiberHelper::RunParallel(
        {gameViewController_.RunAnimateElementOut(elementId), delivery->AnimateMoveOut()});
    if (delivery) delivery->Owner().SetActive(false);  // otherwise it's visible in wide windows
}

// All cells are chosen in one frame, in the order of the list.
Routine WinStreakFlow::GiveRewards(Ref<WinStreakRewardDelivery> delivery,
                                   std::vector<WinStreakItemAmount> boosters, int tier) {
    if (!delivery) co_return;
    std::vector<Routine> all;
    // The parcel's lid opens just before this ("give" in content/Figures/streak-delivery.json).
    float delay = 0.2f;
    for (const auto& [item, amount] : boosters) {
        for (int i = 0; i < amount; ++i) all.push_back(PlaceBooster(item, delay, delivery));
        delay += delivery->DelayBetweenGivingRewards();
    }
    all.push_back(delivery->AnimateGiveTierRewards(tier));
    co_yield FiberHelper::RunParallel(std::move(all));
}

Routine WinStreakFlow::PlaceBooster(std::string item, float delay,
                                    Ref<WinStreakRewardDelivery> delivery) {
    IPowerPieceUtility* const pieces = gameboard_.PowerPieceUtility();
    Cell* const cell = pieces ? pieces->GetCellWithReplaceablePiece() : nullptr;
    if (!cell) co_return;
    const std::string piece(BoosterMapping::GetPieceIdFromItem(item));
    WinStreakPlacementAnimation animation(*gameboard_.Visuals(), *gameView_,
                                          delivery->GetItemPosition(item), piece, delay);
    co_yield pieces->PlacePowerPieceOfType(piece, animation, cell);
}

// ---------------------------------------------------------------- the bar after a win
static Routine ShowProgress(IViewElementsAnimator* animator, Ref<WinStreakProgressBar> bar,
                            std::string elementId, int last, int current) {
    co_yield animator->RunAnimateElementIn(elementId);
    if (bar) co_yield bar->AnimateProgress(last, current);
}

Routine WinStreakProgressFlow::AnimateIn(IViewElementsAnimator& animator,
                                         IViewElementsAttacher& attacher, std::string elementId) {
    const int last = winStreak_.LastTier(), current = winStreak_.CurrentTier();
    Node* const pivot = attacher.FindPivot(elementId);
    if (current <= 0 || !pivot) return {};
    auto& bar = Assets::Create<WinStreakProgressBar>(WinStreakProgressBar::path, *pivot);
    attacher.AttachToElement(elementId, bar.Owner());
    bar.SetVisualActiveTier(last);
    return ShowProgress(&animator, bar, std::move(elementId), last, current);
}

static Routine HideProgress(IViewElementsAnimator* animator, std::string elementId, float delay) {
    co_yield FiberHelper::Wait(delay);
    co_yield animator->RunAnimateElementOut(std::move(elementId));
}

Routine WinStreakProgressFlow::AnimateOut(IViewElementsAnimator& animator, std::string elementId,
                                          float delay) {
    return HideProgress(&animator, std::move(elementId), delay);
}
