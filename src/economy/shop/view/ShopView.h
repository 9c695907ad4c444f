// The shop. Packs appear one after another, and the player scrolls through them sideways.
#pragma once
#include "ShopPackItems.h"
#include "engine/canvas/scroll_view.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/stack/GenericView.h"

#include <optional>

struct ISceneObjectAnimationPlayer;

// Copying this copies the configurations, but the purchases in them stay shared.
struct ShopPacks {
    std::vector<ShopSpecialPackConfig> specialPacks;
    std::vector<ShopGemPackConfig> gemPacks;
};

class ShopView : public GenericView {
public:
    // Holds references only, so both services must outlive the view.
    struct Services {
        const IPurchasePriceFormatter& purchasePriceFormatter;
        ISceneObjectAnimationPlayer& animationPlayer;
    };

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    // The routine works with the view's nodes, so it mustn't go on after they are gone.
    void OnDestroyed() override { fiber_.Terminate(); }

    void Initialize(const ShopPacks& packs, const Services& services, bool showExpandButton);
    // Only starts the change, which then takes several frames.
    void UpdateContentAnimated(const ShopPacks& packs, bool showExpandButton);
    void UpdateContent(const ShopPacks& packs, bool showExpandButton);
    void ClearContent();

    bool AwaitsAnswer() const override { return fiber_.IsTerminated(); }  // not while packs appear
    Node* FindPack(std::string_view id) const;  // null if it isn't shown now

    Event<> Expand, Dismissed;
    Event<const std::shared_ptr<const Purchase>&> BuyPressed;

private:
    Routine UpdateContentAnimatedRoutine(ShopPacks packs, bool showExpandButton);
    void ResetPresentation() const;
    void Add(IShopItem& item, const std::string& id);

    Ref<ScrollView> scrollRect_;
    Ref<Node> specialPackPivot_, gemPackPivot_;
    Ref<SceneObjectAnimator> contentOutAnimation_;
    Ref<CanvasGroup> contentCanvasGroup_;
    Ref<Node> contentRectTransform_, expandButton_;

    // Empty until Initialize, which must be called before the content is updated.
    std::optional<Services> services_;
    std::vector<Ref<IShopItem>> instantiatedObjects_;  // special packs come first
    // One for each entry of instantiatedObjects_: Add fills both lists and ClearContent empties
    // both.
    std::vector<Connection> bought_;
    // Declared last and so destroyed first, before the members that its routine uses.
    Fiber fiber_;
};
