#include "OutOfMovesViewController.h"

#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "economy/refill/IQuickRefill.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/losing/OutOfMovesView.h"
#include "level/metrics/ILevelMetricsReader.h"
#include "level/start/AddBoostersData.h"
#include "liveops/ads/rewarded/view/IRewardedAdsViewController.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

void OutOfMovesViewController::ChooseOffer(const ILevelMetricsReader& metricsReader) {
    const auto config = services_.configGetter.Get();
    costProvider_ = std::make_unique<ContinueCostProvider>(
        config->costCurrency, config->OfferAfter(metricsReader.Continues()));
}

void OutOfMovesViewController::ShowOffer(const ILevelMetricsReader& metricsReader,
                                         IVisualGameboardFacade& gameboardFacade) {
    view_ = CreateView<OutOfMovesView>("LevelPlaying/OutOfMovesView");
    view_->Initialize(*costProvider_, metricsReader, gameboardFacade,
                      services_.animationFlowFactory);
    const bool canPay = services_.inventoryManager.GetAmount(costProvider_->CostCurrency()) >=
                        costProvider_->Cost();
    if (canPay || !view_->TryShowQuickRefillWidget()) {
        view_->HideQuickRefillWidget();
        view_->SetupRewards(*costProvider_);
        ads_->SetupView(*view_);
    }
    view_->ShowMissingPieces();
    services_.viewPresentation.ShowView(*view_);
}

Routine OutOfMovesViewController::Run(const LevelPlayingContext& context,
                                      const ILevelMetricsReader& metricsReader,
                                      IVisualGameboardFacade& gameboardFacade,
                                      EnumeratorResult<ContinueResult> result) {
    ads_ = services_.rewardedAdsViewControllerFactory.CreateForAdSequence();
    ChooseOffer(metricsReader);
    ShowOffer(metricsReader, gameboardFacade);
    return WaitForAnswer(context, std::move(result));
}

// The first time the player presses the quit button, the view only shows what quitting would cost.
Routine OutOfMovesViewController::WaitForAnswer(LevelPlayingContext context,
                                                EnumeratorResult<ContinueResult> result) {
    co_yield OnExit([close = CloseAtExit(services_.viewPresentation, view_).call, ads = ads_] {
        ads->CleanUp();
        close();
    });
    auto& action = result.value.continueAction;
    const Connection continues =
        view_->ContinueClicked.Connect([&action] { action = ContinueLevelAction::Continue; });
    const Connection quits =
        view_->GoHomeClicked.Connect([&action] { action = ContinueLevelAction::Quit; });
    const Connection refills =
        services_.quickRefillEvents.OnRefill.Connect([&](const QuickRefillEventData& refill) {
            const bool succeeded = refill.Result == RefillResult::Succeeded;
            action = succeeded ? ContinueLevelAction::ContinueFromQuickRefill
                               : ContinueLevelAction::Undefined;
            result.value.addedMoves += refill.NumberOfMovesAdded;
        });
    const Connection rewarded = ads_->RewardsReceived.Connect(
        [&result](const auto& rewards) { AddAdRewards(result.value, rewards); });
    for (bool consequenceViewShown = false;;) {
        while (view_ && action == ContinueLevelAction::Undefined) co_yield NextStep;
        if (!view_) co_return;
        if (action == ContinueLevelAction::ContinueFromQuickRefill ||
            action == ContinueLevelAction::ContinueFromAds)
            break;
        if (action == ContinueLevelAction::Continue) {
            co_yield TryContinue(result);
            if (action == ContinueLevelAction::Continue) break;
        } else if (std::exchange(consequenceViewShown, true)) {
            break;
        } else {
            view_->ShowConsequencePanel();
            co_yield services_.consequences.ShowConsequences(context, *view_);
            action = ContinueLevelAction::Undefined;
        }
    }
    view_->IgnoreQuitInput();  // the back key still reaches the view while it closes
    ads_->CleanUp();           // no video may start on a closing view
    services_.viewPresentation.CloseAndDestroyView(*view_, Animate::Yes);
    co_yield services_.viewPresentation.WaitForAnimatingViews();
}

void OutOfMovesViewController::AddAdRewards(ContinueResult& result,
                                            const std::vector<GameItemAmount>& rewards) {
    for (const auto& [id, amount] : rewards)
        if (id.item == InventoryItem::Moves) {
            result.continueAction = ContinueLevelAction::ContinueFromAds;
            result.addedMoves += amount;
        } else {
            result.boostersAdded[id.item] += amount;
        }
}

Routine OutOfMovesViewController::TryContinue(EnumeratorResult<ContinueResult> result) {
    EnumeratorResult<bool> isPossible;
    co_yield services_.continueResolver.TryContinue(isPossible, *costProvider_);
    result.value.continueAction =
        isPossible ? ContinueLevelAction::Continue : ContinueLevelAction::Undefined;
    if (!isPossible) co_return;
    view_->IgnoreQuitInput();
    ads_->CleanUp();
    for (auto* const reaction : view_->Root().FindAllBelow<IOutOfMovesContinueAction>())
        reaction->OnContinue(*view_, ContinueLevelAction::Continue);
    result.value.addedMoves = costProvider_->NumberOfMovesToAdd();
    AddRewards(result.value);
    co_yield view_->AnimateContinue(*costProvider_);
}

void OutOfMovesViewController::AddRewards(ContinueResult& result) const {
    AddBoostersData boosters;
    for (const GameItemAmount& reward : costProvider_->Rewards().items)
        boosters.AddPregameBoosters(reward.id.item, reward.amount);
    if (!boosters.preGameBoosters.empty()) result.attemptData.AddData(std::move(boosters));
}
