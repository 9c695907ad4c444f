#include "WildCardView.h"

#include "AssetModel.h"
#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "mainflow/widgets/CollectableItemCard.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ChoiceWidgets.h"
#include "ui/views/widgets/WidgetProgressBar.h"

#include <algorithm>

// ---------------------------------------------------------------- a card
void WildCardCollectionCardItem::Members(MemberList& m) {
    m("checkmark", checkmark_);
    m("dimmingOverlay", dimmingOverlay_);
    m("card", card_);
}

void WildCardCollectionCardItem::Initialize(const PresentableCollectableItem& uncollectedItem) {
    UncollectedItem = uncollectedItem.collectableItem;
    card_->Initialize(uncollectedItem);
}

Routine WildCardCollectionCardItem::Turn() {
    // Must be longer than "Turn" in Figures/stash-card.json, because the card is then removed.
    constexpr float seconds = 0.9f;  // with a moment to look at it
    HideCheckmark();
    card_->AnimateTurn();
    Owner().Call("Play");  // its sound
    return FiberHelper::Wait(seconds);
}

// ---------------------------------------------------------------- a collection
void WildCardCollectionItem::Members(MemberList& m) {
    m("background", background_);
    m("title", title_);
    m("progressBar", progressBar_);
    m("progressBarText", progressBarText_);
    m("reward", reward_);
    m("itemPivot", itemPivot_);
    m("useButton", useButton_);
    m("dimmingOverlay", dimmingOverlay_);
}

void WildCardCollectionItem::Initialize(const WildCardCollectionsPresentationModel& model,
                                        const PresentableWildCardCollection& collection) {
    model_ = &model;
    const StashCollectionData& data = collection.StashCollectionData();
    background_->picture = data.background;
    background_->SetEnabled(data.background);
    title_->Set(L::Get(data.readableName));
    const int has = collection.GetAmountCollected(), all = collection.TotalItems();
    progressBar_->SetProgress(float(has) / float(std::max(all, 1)));
    progressBarText_->Set(Format("{0}/{1}", has, all));
    const GameItemsPackage rewards = collection.Rewards();
    reward_->Owner().SetActive(!rewards.items.empty());
    if (!rewards.items.empty()) reward_->SetItem(rewards.items.front().id);
    AddCards(collection);
    connections_.push_back(useButton_->ButtonPressed.Connect([this] { UsePressed.Raise(); }));
    SetCardsToDefaultState();
}

void WildCardCollectionItem::AddCards(const PresentableWildCardCollection& collection) {
    const auto missing = collection.GetUncollectedItems();
    for (const PresentableCollectableItem& item : collection.collection.GetItems()) {
        if (std::ranges::find(missing, item.collectableItem) == missing.end()) continue;
        auto& card = AssetModel::CreateWildCardCollectionCardItem(*itemPivot_);
        card.Owner().name = item.collectableItem->GetGameItemId().item;
        card.Initialize(item);
        items_.emplace_back(card);
        connections_.push_back(card.CardSelected.Connect(
            [this](const ICollectableItem& selected) { CardSelected.Raise(selected); }));
    }
}

WildCardCollectionCardItem* WildCardCollectionItem::Find(const ICollectableItem& item) const {
    for (const Ref<WildCardCollectionCardItem>& card : items_)
        if (card && card->UncollectedItem == &item) return card.Get();
    return nullptr;
}

void WildCardCollectionItem::SetCardsToDefaultState() const {
    for (const Ref<WildCardCollectionCardItem>& card : items_) {
        card->Brighten();
        card->HideCheckmark();
    }
    useButton_->DisableButton();
}

void WildCardCollectionItem::SetToDefaultState() const {
    dimmingOverlay_->SetActive(false);
    SetCardsToDefaultState();
}

void WildCardCollectionItem::Highlight(const ICollectableItem& item) const {
    const WildCardCollectionCardItem* const chosen = Find(item);
    dimmingOverlay_->SetActive(!chosen);
    SetCardsToDefaultState();
    if (!chosen) return;
    for (const Ref<WildCardCollectionCardItem>& card : items_)
        card.Get() == chosen ? card->ShowCheckmark() : card->Dim();
    if (model_->NewItemPoints() >= 1) useButton_->EnableButton();
}

// ---------------------------------------------------------------- all of them
void StashCollectionsWildCardView::Members(MemberList& m) {
    m("contentPivot", contentPivot_);
    m("wildCardAmountText", wildCardAmountText_);
    m("nothingMissing", nothingMissing_);
}

void StashCollectionsWildCardView::Initialize(const WildCardCollectionsPresentationModel& model) {
    model_ = &model;
    CreateRows();
}

void StashCollectionsWildCardView::OnUpdate() {
    if (!cardAnimation_.Step() && model_ && model_->DisplayedNumbers() != shownNumbers_) Refresh();
}

// Clears the selection as well, otherwise the next tap on the same card would only deselect it.
void StashCollectionsWildCardView::Refresh() {
    if (!cardAnimation_.IsTerminated()) return;
    connections_.clear();
    currentActiveCollectableItem_ = nullptr;
    for (const Ref<WildCardCollectionItem>& row : std::exchange(items_, {}))
        if (row) row->Owner().Destroy();
    CreateRows();
}

void StashCollectionsWildCardView::CreateRows() {
    shownNumbers_ = model_->DisplayedNumbers();
    for (const PresentableWildCardCollection& one : model_->GetCollections()) {
        WildCardCollectionItem& row = AssetModel::CreateWildCardCollectionItem(*contentPivot_);
        row.Owner().name = one.StashCollectionData().collectionId;
        row.Initialize(*model_, one);
        connections_.push_back(row.CardSelected.Connect(
            [this](const ICollectableItem& item) { OnCardSelected(item); }));
        connections_.push_back(row.UsePressed.Connect([this] { OnUsePressed(); }));
        items_.emplace_back(row);
    }
    ShowAmount();
    nothingMissing_->SetActive(model_->AreAllCompleted());
}

void StashCollectionsWildCardView::ShowAmount() const {
    wildCardAmountText_->Set(std::to_string(model_->NewItemPoints()));
}

void StashCollectionsWildCardView::OnCardSelected(const ICollectableItem& item) {
    if (!cardAnimation_.IsTerminated()) return;
    const bool isSameAgain = currentActiveCollectableItem_ == &item;
    currentActiveCollectableItem_ = isSameAgain ? nullptr : &item;
    for (const Ref<WildCardCollectionItem>& row : items_)
        isSameAgain ? row->SetToDefaultState() : row->Highlight(item);
}

void StashCollectionsWildCardView::OnUsePressed() {
    const ICollectableItem* const item = std::exchange(currentActiveCollectableItem_, nullptr);
    if (!item) return;
    for (const Ref<WildCardCollectionItem>& row : items_) {
        row->SetToDefaultState();
        if (WildCardCollectionCardItem* const card = row->Find(*item))
            cardAnimation_.Start(card->Turn());
    }
    UsePressed.Raise(*item);
    ShowAmount();
}
