// The smaller views of the shop, and the button that opens it.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "economy/shop/Purchase.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "ui/views/stack/GenericView.h"

struct ShopSpinnerView : GenericView {
    static constexpr auto path = "Shop/ShopSpinnerView";
    bool AwaitsAnswer() const override { return false; }
};

struct ShopErrorView : GenericView {
    static constexpr auto path = "Shop/ShopErrorView";
    void Actions(ActionList& a) override {
        a("OnDismissed", [this] { Dismissed.Raise(); });
    }
    Event<> Dismissed;
};

// Shows how many coins were bought, for sellers that show no reward flow.
class ShopRewardView : public GenericView {
public:
    static constexpr auto path = "Shop/ShopRewardView";
    void Members(MemberList& m) override;
    void Initialize(const Purchase& purchase);
    Routine RemoveIcon();

private:
    Ref<Image> coinsIcon_;
    Ref<Text> coinsAmount_;
    Curve removeIconScaleCurve_;
};

// For buttons on the same node or below, which call "InvokeClicked".
struct CoinButton : ComponentLifecycleBroadcaster {
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }
    Event<> Clicked;
};

// Shows the price in coins of an item, which is identified by a key from ShopItemIdentifier.
class ShopItemPriceWidget : public Component {
public:
    void Members(MemberList& m) override;
    const std::string& ShopItemIdentifier() const { return shopItemIdentifier_; }
    Text& PriceLabel() const { return *priceLabel_; }

private:
    std::string shopItemIdentifier_;
    Ref<Text> priceLabel_;
};
