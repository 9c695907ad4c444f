#include "StashOtherWidgets.h"

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "liveops/collections/ICollectableItemsGivers.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ProgressBars.h"

#include <ranges>

// ---------------------------------------------------------------- a collection
void StashCollectionItemWidget::Members(MemberList& m) {
    m("icon", icon_);
    m("nameText", nameText_);
    m("progressBar", progressBar_);
    m("progressText", progressText_);
    m("reward", reward_);
    m("badge", badge_);
}

void StashCollectionItemWidget::Initialize(SharedPresentableCollection collection) {
    collection_ = std::move(collection);
    const ICollectableItemsCollection& c = collection_->collectableItemsCollection;
    icon_->picture = collection_->stashCollectionData.background;
    icon_->SetEnabled(icon_->picture);
    nameText_->Set(L::Get(collection_->stashCollectionData.readableName));
    progressBar_->SetProgress(c.IsUnlocked() ? c.GetAmountCollected() : 0, c.TotalItems());
    if (!c.IsUnlocked())
        progressText_->Set(Format(L::Get("Unlocks at level {0}"), c.UnlockLevel()));
    const GameItemsPackage rewards = c.Rewards();
    if (!rewards.items.empty()) reward_->SetItem(rewards.items.front().id);
    UpdateBadge();
    givenReward_ = collection_->collectableItemsRewardGiver.CollectionGivenReward.Connect(
        [this] { UpdateBadge(); });
}

void StashCollectionItemWidget::UpdateBadge() const {
    const ICollectableItemsCollection& c = collection_->collectableItemsCollection;
    badge_->SetActive(c.IsCompleted() && !c.IsCollected());
}

// ---------------------------------------------------------------- an item
void StashCollectionItem::Members(MemberList& m) {
    m("texture", texture_);
    m("nameText", nameText_);
}

void StashCollectionItem::Initialize(const ICollectableItem& item) {
    texture_->SetTextureId(item.GetGameItemId().item);
    nameText_->Set(item.GetGameItemId().item);
    ItemChanged.Raise();
}

void StashGameItemWidget::Members(MemberList& m) {
    m("iconAnchor", iconAnchor_);
    m("amountText", amountText_);
}

void StashGameItemWidget::Initialize(const GameItemAmount& amount) {
    item_ = amount.id;
    amountText_->Set(std::to_string(amount.amount));
    ItemChanged.Raise();
}

// ---------------------------------------------------------------- a container
void StashViewContent::SetActive(std::vector<std::unique_ptr<Node>> objects) {
    Owner().SetActive(true);
    DestroyAll();
    for (std::unique_ptr<Node>& object : objects)
        objects_.emplace_back(parent_->Add(std::move(object)));
}

void StashViewContent::SetInactive() {
    Owner().SetActive(false);
    DestroyAll();
}

void StashViewContent::DestroyAll() {
    for (const Ref<Node>& object : std::exchange(objects_, {}) | std::views::reverse)
        if (object) object->Destroy();
}
