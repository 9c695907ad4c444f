/*
 * Creates the shop's packs from templates and makes them appear one by one. Initialize stores the
 * services and starts a routine on fiber_, which creates the packs, hides them and starts their
 * entrance animations in turn. A later update runs the same routine, which first plays the old
 * packs out and destroys them. Each pack's button event is passed on through the view's own
 * BuyPressed.
 */
#include "ShopView.h"

#include "ShopStyles.h"
#include "engine/motion/animation_player.h"
#include "foundation/fibers/fiber_helper.h"

static constexpr float SECONDS_BETWEEN_ITEMS = 0.2f;

void ShopView::Members(MemberList& m) {
    m("scrollRect", scrollRect_);
    m("specialPackPivot", specialPackPivot_);
    m("gemPackPivot", gemPackPivot_);
    m("contentOutAnimation", contentOutAnimation_);
    m("contentCanvasGroup", contentCanvasGroup_);
    m("contentRectTransform", contentRectTransform_);
    m("expandButton", expandButton_);
}

void ShopView::Actions(ActionList& a) {
    a("OnExpand", [this] { Expand.Raise(); });
    a("OnDismissed", [this] {
        // Without this, packs would go on appearing after the player has dismissed the shop.
        fiber_.Terminate();
        Dismissed.Raise();
    });
}

void ShopView::Initialize(const ShopPacks& packs, const Services& services, bool showExpandButton) {
    // Must come before the routine starts, which reads services_. emplace is used because a struct
    // with reference members can't be assigned.
    services_.emplace(services);
    UpdateContentAnimated(packs, showExpandButton);
}

void ShopView::UpdateContentAnimated(const ShopPacks& packs, bool showExpandButton) {
    fiber_.Start(UpdateContentAnimatedRoutine(packs, showExpandButton));
}

// ---------------------------------------------------------------- contents
void ShopView::Add(IShopItem& item, const std::string& id) {
    item.SceneObject().name = id;
    item.SceneObject().SetLayerRecursively(Owner().layer);
    bought_.push_back(item.BuyPressed.Connect(
        [this](const std::shared_ptr<const Purchase>& purchase) { BuyPressed.Raise(purchase); }));
    instantiatedObjects_.emplace_back(item);
}

// Adds to what is there, so ClearContent has to run first if packs are already shown. Special
// packs are created before gem packs, which also sets the order in which they appear.
void ShopView::UpdateContent(const ShopPacks& packs, bool showExpandButton) {
    const auto& specialStyles = ViewItemCollection::Load(ViewItemCollection::specialPacks);
    for (const ShopSpecialPackConfig& pack : packs.specialPacks)
        if (const ViewItemData* const style = specialStyles.GetViewItemData(pack.StyleId)) {
            auto& item = Assets::Create<ShopSpecialPackItem>(style->item, *specialPackPivot_);
            item.Initialize(pack, services_->purchasePriceFormatter);
            Add(item, pack.Id);
        }
    const auto& gemStyles = ViewItemCollection::Load(ViewItemCollection::gemPacks);
    for (const ShopGemPackConfig& pack : packs.gemPacks)
        if (const ViewItemData* const style = gemStyles.GetViewItemData(pack.StyleId)) {
            auto& item = Assets::Create<GemPackItem>(style->item, *gemPackPivot_);
            item.Initialize(pack.purchase, services_->purchasePriceFormatter);
            Add(item, pack.Id);
        }
    expandButton_->SetActive(showExpandButton);
}

void ShopView::ClearContent() {
    // The connections are dropped before the items that own the events are destroyed.
    bought_.clear();
    for (const Ref<IShopItem>& item : instantiatedObjects_)
        if (item) item->SceneObject().Destroy();
    instantiatedObjects_.clear();
}

// Compares the node names that Add set to the pack ids. If a special pack and a gem pack share an
// id, the special pack is found, as it was added first.
Node* ShopView::FindPack(std::string_view id) const {
    for (const Ref<IShopItem>& item : instantiatedObjects_)
        if (item && item->SceneObject().name == id) return &item->SceneObject();
    return nullptr;
}

// ---------------------------------------------------------------- animation
void ShopView::ResetPresentation() const {
    scrollRect_->SetScrollPosition({0, scrollRect_->ScrollPosition().y});
    contentCanvasGroup_->alpha = 1;
    contentRectTransform_->scale = {1, 1, 1};
    for (const Ref<IShopItem>& item : instantiatedObjects_) item->Hide();
}

// Takes the packs by value because it runs over several frames, while the caller may have passed a
// temporary.
Routine ShopView::UpdateContentAnimatedRoutine(ShopPacks packs, bool showExpandButton) {
    ISceneObjectAnimationPlayer& player = services_->animationPlayer;
    if (!instantiatedObjects_.empty()) {
        player.Play(contentOutAnimation_);
        while (player.AnyRunning()) co_yield NextStep;
        ClearContent();
    }
    UpdateContent(packs, showExpandButton);
    co_yield NextStep;
    // Shows the content at full size again, with each pack hidden until its own animators play.
    ResetPresentation();
    for (std::size_t i = 0; i < instantiatedObjects_.size(); ++i) {
        for (const Ref<SceneObjectAnimator>& animator : instantiatedObjects_[i]->Animators())
            player.Play(animator);
        // The third pack starts about 0.4 seconds after the first. The wait also follows the last
        // pack, so with five packs this loop takes about one second, and AwaitsAnswer stays false
        // until then.
        co_yield FiberHelper::Wait(SECONDS_BETWEEN_ITEMS);
    }
}
