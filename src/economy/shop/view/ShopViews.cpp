#include "ShopViews.h"

#include "foundation/fibers/fiber_animation.h"

void ShopRewardView::Members(MemberList& m) {
    m("coinsIcon", coinsIcon_);
    m("coinsAmount", coinsAmount_);
    m("removeIconScaleCurve", removeIconScaleCurve_);
}

void ShopRewardView::Initialize(const Purchase& purchase) {
    const auto& items = purchase.Rewards.items;
    const auto areCoins = [](const GameItemAmount& item) { return item.id.item.ends_with("Coin"); };
    coinsIcon_->Owner().SetActive(items.size() == 1 && areCoins(items[0]));
    for (const GameItemAmount& item : items)
        if (areCoins(item)) coinsAmount_->Set(std::to_string(item.amount));
}

// Shrinks the icon along its curve.
Routine ShopRewardView::RemoveIcon() {
    const Ref<Node> icon = coinsIcon_->Owner();
    return FiberAnimation::Animate(0, removeIconScaleCurve_,
                                   [icon, full = icon->scale](float part) {
                                       if (icon) icon->scale = full * part;
                                   });
}

void ShopItemPriceWidget::Members(MemberList& m) {
    m("shopItemIdentifier", shopItemIdentifier_);
    m("priceLabel", priceLabel_);
}
