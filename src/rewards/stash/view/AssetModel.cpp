#include "AssetModel.h"

#include "StashInfoViews.h"
#include "StashOtherWidgets.h"
#include "StashViews.h"
#include "WildCardView.h"
#include "mainflow/widgets/CollectableItemCard.h"

// Puts the part on its parent's layer, so that it is drawn with the view.
template <class T> static T& CreatePart(const std::string& name, Node& parent) {
    T& part = Assets::Create<T>("Stash/" + name, parent);
    part.Owner().SetLayerRecursively(parent.layer);
    return part;
}

StashView& AssetModel::CreateStashView() { return CreateView<StashView>("Stash/StashView"); }
StashCollectionView& AssetModel::CreateStashCollectionView() {
    return CreateView<StashCollectionView>("Stash/StashCollectionView");
}
StashCollectionsWildCardView& AssetModel::CreateStashCollectionsWildCardView() {
    return CreateView<StashCollectionsWildCardView>("Stash/StashCollectionsWildCardView");
}
StashInfoView& AssetModel::CreateStashCollectionsInfoView() {
    return CreateView<StashInfoView>("Stash/InfoViews/StashCollectionsInfoView");
}
StashTokensInfoView& AssetModel::CreateStashTokensInfoView() {
    return CreateView<StashTokensInfoView>("Stash/InfoViews/StashTokensInfoView");
}
StashInfoView& AssetModel::CreateStashWildCardInfoView() {
    return CreateView<StashInfoView>("Stash/InfoViews/StashWildCardInfoView");
}

const StashVisualsDatabase& AssetModel::GetStashVisualsDatabase() {
    static const StashVisualsDatabase none;
    const auto* const written =
        Templates::Current().FindData<StashVisualsDatabase>(StashVisualsDatabase::path);
    return written ? *written : none;
}

StashCollection& AssetModel::CreateStashCollectionItem(Node& parent) {
    return CreatePart<StashCollection>("StashCollectionItem", parent);
}
WildCardCollectionItem& AssetModel::CreateWildCardCollectionItem(Node& parent) {
    return CreatePart<WildCardCollectionItem>("WildCardCollectionItem", parent);
}
WildCardCollectionCardItem& AssetModel::CreateWildCardCollectionCardItem(Node& parent) {
    return CreatePart<WildCardCollectionCardItem>("WildCardCollectionCardItem", parent);
}
CollectableItemCard& AssetModel::CreateItemCard(Node& parent) {
    return CreatePart<CollectableItemCard>("ItemCard", parent);
}
StashGameItemWidget& AssetModel::CreateStashGameItemWidget(Node& parent) {
    return CreatePart<StashGameItemWidget>("StashGameItemWidget", parent);
}
StashCollectionItemWidget& AssetModel::CreateStashCollectionItemWidget(Node& parent) {
    return CreatePart<StashCollectionItemWidget>("StashCollectionItemWidget", parent);
}
StashCollectionItem& AssetModel::CreateStashCollectableItem(Node& parent) {
    return CreatePart<StashCollectionItem>("StashCollectableItem", parent);
}
