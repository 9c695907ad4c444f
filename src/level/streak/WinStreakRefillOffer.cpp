#include "WinStreakRefillOffer.h"

#include "IWinStreak.h"
#include "WinStreakProgressBar.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "engine/assets/asset_loader.h"
#include "foundation/fibers/fiber_helper.h"

void WinStreakRefillOffer::Members(MemberList& m) {
    m("bar", bar_);
    m("streak", barContent_);
    m("pivot", pivot_);
}

// True after the player has lost a streak, until the next level begins or the game is closed.
static bool IsStreakLost(const IWinStreak& streak) {
    return streak.IsAvailable() && streak.CurrentTier() == 0 && streak.LastTier() > 0 &&
           streak.GetMaxAvailableTier() > 0;
}

void WinStreakRefillOffer::Inject(WinStreakRefillServices& services) {
    if (IsStreakLost(services.winStreak)) fiber_.Start(ShowOffer(&services));
}

Routine WinStreakRefillOffer::ShowOffer(WinStreakRefillServices* services) {
    auto& widget = Assets::Create<WinStreakRefillWidget>(WinStreakRefillWidget::path, *pivot_);
    widget.Owner().SetLayerRecursively(pivot_->layer);
    barContent_->SetActive(false);
    co_yield RunOffer(services, widget);
    widget.Owner().Destroy();
    barContent_->SetActive(true);
    bar_->Inject(services->winStreak, services->availability);
}

// If the price has changed since the player saw it, only shows the new one.
Routine WinStreakRefillOffer::RunOffer(WinStreakRefillServices* services,
                                       Ref<WinStreakRefillWidget> widget) {
    const IWinStreakRefill& refill = services->refill;
    bool isPressed = false;
    const Connection pressed = widget->ClickedTryRefill.Connect([&] { isPressed = true; });
    int shownCost = refill.RefillCost();
    widget->Initialize(shownCost);
    for (;;) {
        while (!std::exchange(isPressed, false)) co_yield NextStep;
        if (std::exchange(shownCost, refill.RefillCost()) != shownCost) {
            widget->Initialize(shownCost);
            continue;
        }
        const WinSreakRefillResult result = services->refill.TryRefill();
        if (result == WinSreakRefillResult::AlreadyProgressed) co_return;
        if (result == WinSreakRefillResult::Succeeded) break;
        const std::shared_ptr<IFlow> shop = services->shopViewFlowFactory.CreateFlow(shownCost);
        co_yield shop->Run();
    }
    widget->ShowRefillVisuals();
    co_yield FiberHelper::Wait(0.8f);
}
