#include "StashViews.h"

#include "AssetModel.h"
#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "mainflow/widgets/CollectableItemCard.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ProgressBars.h"
#include "ui/views/widgets/WidgetProgressBar.h"

#include <utility>

void StashCollectionText::Initialize(std::string_view name) const { text_->Set(L::Get(name)); }

// ---------------------------------------------------------------- a lid
void StashCollection::Members(MemberList& m) {
    m("background", background_);
    m("textPivot", textPivot_);
    m("checkmark", checkmark_);
    m("badge", badge_);
    m("progress", progress_);
    m("progressBar", progressBar_);
    m("progressBarReward", progressBarReward_);
}

void StashCollection::Initialize(SharedPresentableCollection collection) {
    collection_ = std::move(collection);
    const StashCollectionData& data = collection_->stashCollectionData;
    background_->picture = data.background;
    background_->SetEnabled(data.background);
    if (Node* const title = data.title.Copy(*textPivot_)) {
        title->SetLayerRecursively(textPivot_->layer);
        if (auto* const text = title->FindBelow<StashCollectionText>())
            text->Initialize(data.readableName);
    }
    const ICollectableItemsCollection& c = collection_->collectableItemsCollection;
    const bool completed = c.IsCompleted(), collected = c.IsCollected();
    checkmark_->SetActive(completed && collected);
    badge_->SetActive(completed && !collected);
    progress_->SetActive(!completed);
    if (!completed) ShowProgress(c);
}

void StashCollection::ShowProgress(const ICollectableItemsCollection& collection) const {
    progressBar_->SetProgress(collection.GetAmountCollected(), collection.TotalItems());
    const GameItemsPackage rewards = collection.Rewards();
    progressBarReward_->Owner().SetActive(!rewards.items.empty());
    if (!rewards.items.empty()) progressBarReward_->SetItem(rewards.items.front().id);
}

// ---------------------------------------------------------------- the stash
void StashView::Members(MemberList& m) {
    m("contentPivot", contentPivot_);
    m("progressBar", progressBar_);
    m("progressBarText", progressBarText_);
    m("newItemPointsText", newItemPointsText_);
}

void StashView::Actions(ActionList& a) {
    a("DismissClicked", [this] { Dismissed.Raise(); });
    a("OnCollectionInfoClicked", [this] { SelectedCollectionInfo.Raise(); });
    a("OnTokensInfoClicked", [this] { SelectedTokensInfo.Raise(); });
    a("WildCardsClicked", [this] { SelectedWildCards.Raise(); });
}

void StashView::Initialize(const CollectableItemsPresentationModel& model) {
    model_ = &model;
    Refresh();
}

// The numbers may also change elsewhere, such as in a merge with the cloud.
void StashView::OnUpdate() {
    if (model_ && model_->DisplayedNumbers() != shownNumbers_) Refresh();
}

void StashView::Refresh() {
    shownNumbers_ = model_->DisplayedNumbers();
    presses_.clear();
    for (const Ref<StashCollection>& item : std::exchange(items_, {}))
        if (item) item->Owner().Destroy();
    for (const PresentableCollectableItemsCollection& one : model_->GetCollections()) {
        StashCollection& tile = AssetModel::CreateStashCollectionItem(*contentPivot_);
        tile.Owner().name = one.stashCollectionData.collectionId;
        tile.Initialize(std::make_shared<const PresentableCollectableItemsCollection>(one));
        items_.emplace_back(tile);
        presses_.push_back(tile.Pressed.Connect([this](const SharedPresentableCollection& pressed) {
            SelectedCollection.Raise(pressed);
        }));
    }
    const int has = model_->ConvertedItemPoints(),
              needed = model_->ConvertedItemPointsNeededForUniqueCard();
    progressBar_->SetProgress(needed > 0 ? float(has) / float(needed) : 0);
    progressBarText_->Set(Format("{0}/{1}", has, needed));
    newItemPointsText_->Set(std::to_string(model_->NewItemPoints()));
}

// ---------------------------------------------------------------- one collection
void StashCollectionView::Actions(ActionList& a) {
    a("InfoClicked", [this] { ShowInfo.Raise(); });
    a("DismissClicked", [this] { Dismissed.Raise(); });
}

void StashCollectionView::Initialize(
    const PresentableCollectableItemsCollection& collection) const {
    for (const PresentableCollectableItem& item : collection.GetItems()) {
        CollectableItemCard& card = AssetModel::CreateItemCard(*itemsPivot_);
        card.Owner().name = item.collectableItem->GetGameItemId().item;
        card.Initialize(item);
    }
}
