// The packs in the shop, each with a button that buys it.
#pragma once
#include "ShopConfig.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/text.h"
#include "engine/motion/scene_object_animation.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"

class GameItemRewardInstantiator;
struct IPurchasePriceFormatter;

// Lets ShopView treat both kinds of pack alike: it forwards their button, hides them and plays
// their entrance without knowing the concrete class.
struct IShopItem {
    virtual ~IShopItem() = default;
    // Passes the shared pointer, so a listener can keep the purchase after the pack is destroyed.
    Event<const std::shared_ptr<const Purchase>&> BuyPressed;

    virtual const std::vector<Ref<SceneObjectAnimator>>& Animators() const = 0;  // for its entrance
    virtual Node& SceneObject() = 0;
    virtual void Hide() = 0;
};

class ShopItem : public Component, public IShopItem {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    const std::vector<Ref<SceneObjectAnimator>>& Animators() const override { return animators_; }
    Node& SceneObject() override { return Owner(); }
    // Only makes the pack transparent. Its object isn't deactivated, and ShopView plays the
    // entrance animators afterwards.
    void Hide() override { canvasGroup_->alpha = 0; }

protected:
    // Comes first in each Initialize: it sets purchase_, which is null until then.
    void SetPurchase(std::shared_ptr<const Purchase> purchase,
                     const IPurchasePriceFormatter& prices);
    std::shared_ptr<const Purchase> purchase_;

private:
    Ref<Text> buyButtonText_;
    std::vector<Ref<SceneObjectAnimator>> animators_;
    Ref<CanvasGroup> canvasGroup_;
};

// A pack with nothing but coins.
class GemPackItem : public ShopItem {
public:
    void Members(MemberList& m) override;
    void Initialize(std::shared_ptr<const Purchase> purchase,
                    const IPurchasePriceFormatter& purchasePriceFormatter);

private:
    Ref<Text> gemAmountText_;
};

// A pack with coins and anything else that can be given.
class ShopSpecialPackItem : public ShopItem {
public:
    void Members(MemberList& m) override;
    void Initialize(const ShopSpecialPackConfig& config,
                    const IPurchasePriceFormatter& purchasePriceFormatter);

private:
    // Expects the goods already selected for display, so a booster that was left out has no effect
    // on the time.
    void ShowBoosterTime(const std::vector<GameItemAmount>& goods) const;

    Ref<Text> titleText_, subtitleText_, gemsText_;
    Ref<Node> gemsContainer_;
    // Gets the selected goods, which may be fewer than the purchase grants.
    Ref<GameItemRewardInstantiator> goods_;
    Ref<Node> unlimitedBoosterTimerContainer_;
    Ref<Text> unlimitedBoosterTimeText_;
};
