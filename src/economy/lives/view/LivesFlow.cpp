#include "LivesFlow.h"

#include "LivesView.h"
#include "economy/items/InventoryItem.h"
#include "economy/lives/IFreeLivesFlow.h"
#include "economy/lives/ILivesRules.h"
#include "economy/lives/IRequestLives.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "foundation/fibers/fiber_helper.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ui/views/stack/GenericView.h"
#include "ui/views/stack/IViewPresentation.h"

// ---------------------------------------------------------------- the refill
bool RefillLivesFlow::CanPay() const {
    return inventory_.GetAmount(InventoryItem::Coin) >= livesRules_.RefillCost();
}

// Checks again after the shop: a life may have come back, or the player may have bought unlimited
// ones.
Routine RefillLivesFlow::Run(EnumeratorResult<bool> succeeded) const {
    succeeded.value = false;
    if (!livesManager_.IsOutOfLives()) co_return;
    if (!CanPay()) {
        const auto shop = shopViewFlowFactory_.CreateFlow(livesRules_.RefillCost());
        co_yield shop->Run();
    }
    if (!CanPay() || !livesManager_.IsOutOfLives()) co_return;
    inventory_.Consume(InventoryItem::Coin, livesRules_.RefillCost(), "refillLives");
    inventory_.Set(InventoryItem::Life, livesManager_.LifeRegenerationMaxCount(), "refillLives");
    succeeded.value = true;
}

// ---------------------------------------------------------------- the screen
void LivesFlow::ShowView() {
    view_ = CreateView<ILivesView>(LivesView::VIEW_PATH);
    view_->Initialize(services_.livesRules, services_.requestLives, services_.animationFlowFactory);
    currentLivesInfo_ = {services_.inventory.GetAmount(InventoryItem::Life),
                         services_.livesManager.LifeRegenerationMaxCount(),
                         services_.livesManager.GetRegenerationTimeLeft()};
    UpdateView(currentLivesInfo_);
    services_.viewPresentation.ShowView(*view_);
}

void LivesFlow::CloseView() {
    const Ref<ILivesView> view = std::exchange(view_, {});
    if (!view) return;
    view->Exit();
    services_.viewPresentation.CloseAndDestroyView(*view, Animate::Yes);
}

void LivesFlow::UpdateView(const LivesChangedInfo& info) {
    if (view_)
        view_->UpdateState(currentLivesInfo_.currentLives, info.currentLives, info.maxLives,
                           services_.livesManager.HasUnlimitedLives());
    currentLivesInfo_ = info;
}

std::vector<Connection> LivesFlow::ConnectEvents() {
    std::vector<Connection> heard;
    heard.push_back(view_->Dismissed.Connect([this] { dismissed_ = true; }));
    heard.push_back(view_->RequestLivesClicked.Connect([this] { goToRequestLives_ = true; }));
    heard.push_back(view_->BuyLivesClicked.Connect([this] {
        if (buyLivesFlowFiber_.IsTerminated()) buyLivesFlowFiber_.Start(BuyLives());
    }));
    heard.push_back(view_->FreeLivesClicked.Connect([this] {
        if (services_.livesRules.IsFreeLivesAvailable() && freeLivesFlowFiber_.IsTerminated())
            freeLivesFlowFiber_.Start(GetFreeLives());
    }));
    heard.push_back(services_.livesManager.LivesChanged.Connect(
        [this](const LivesChangedInfo& info) { UpdateView(info); }));
    return heard;
}

bool LivesFlow::IsOver() const {
    const bool hasBought = buyLivesFlowFiber_.IsTerminated();
    const bool hasGot = freeLivesFlowFiber_.IsTerminated();
    if (closeViewAfterRefill_ && ((refilled_ && hasBought) || (gotFreeLife_ && hasGot)))
        return true;
    return (dismissed_ || goToRequestLives_ || !view_) && hasBought && hasGot;
}

Routine LivesFlow::Run() {
    const auto self = shared_from_this();
    ShowView();
    co_yield OnExit([self] { self->CloseView(); });
    {
        const auto heard = ConnectEvents();
        bool wasUnlimited = services_.livesManager.HasUnlimitedLives();
        while (!IsOver()) {
            co_yield NextStep;
            const bool isUnlimited = services_.livesManager.HasUnlimitedLives();
            if (std::exchange(wasUnlimited, isUnlimited) != isUnlimited)
                UpdateView(currentLivesInfo_);
        }
    }
    CloseView();
    if (goToRequestLives_ && services_.requestLives.IsRequestingLivesAvailable())
        services_.requestLives.GoToRequestLivesView();
}

// ---------------------------------------------------------------- buying and getting lives
// Stops if the view is closed.
static Routine RunWhileOpen(const Ref<ILivesView>& view, Routine animation) {
    return FiberHelper::RunWhile(std::move(animation), [view] { return bool(view); });
}

Routine LivesFlow::BuyLives() {
    const Ref<ILivesView> view = view_;
    view->PauseStateUpdating();
    co_yield OnExit([view] {
        if (view) view->StartStateUpdating();
    });
    const EnumeratorResult<bool> succeeded;
    co_yield services_.refillLivesFlow.Run(succeeded);
    if (!succeeded) co_return;
    refilled_ = true;
    if (!view) co_return;
    co_yield RunWhileOpen(
        view, view->AnimateLivesRefill(services_.livesManager.LifeRegenerationMaxCount(),
                                       InventoryItem::Coin, services_.livesRules.RefillCost()));
    co_yield WaitBeforeClosing(view);
}

// If the view is about to close by itself, leaves the new lives visible for a moment.
Routine LivesFlow::WaitBeforeClosing(Ref<ILivesView> view) const {
    if (!closeViewAfterRefill_ || !view) co_return;
    view->DisableAllInput();
    view->StartStateUpdating();
    co_yield FiberHelper::Wait(0.5f);
}

// The video that the player has watched is counted in the same frame in which the lives are added,
// so both are saved together.
Routine LivesFlow::GetFreeLives() {
    const Ref<ILivesView> view = view_;
    const EnumeratorResult<bool> succeeded;
    co_yield services_.freeLivesFlow.Run(succeeded);
    if (!succeeded) co_return;
    if (view) view->PauseStateUpdating();
    co_yield OnExit([view] {
        if (view) view->StartStateUpdating();
    });
    const int amount = services_.livesRules.AmountGivenAsFree();
    services_.inventory.Add(InventoryItem::Life, amount, "freeLives");
    KorvanePlayerPrefs::WriteAtFrameEnd();
    gotFreeLife_ = true;
    if (!view) co_return;
    co_yield RunWhileOpen(view, view->AnimateLivesRefill(amount));
    co_yield WaitBeforeClosing(view);
}
