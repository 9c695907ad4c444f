// Creates the screens of the stash and their parts. Parts are added to a node of a view.
#pragma once
#include "engine/node/node.h"

class CollectableItemCard;
class StashCollection;
class StashCollectionItem;
class StashCollectionItemWidget;
class StashCollectionView;
class StashCollectionsWildCardView;
class StashGameItemWidget;
class StashInfoView;
class StashTokensInfoView;
class StashView;
class WildCardCollectionCardItem;
class WildCardCollectionItem;
struct StashVisualsDatabase;

struct AssetModel {
    static StashView& CreateStashView();
    static StashGameItemWidget& CreateStashGameItemWidget(Node& parent);
    static const StashVisualsDatabase& GetStashVisualsDatabase();
    static StashCollectionItemWidget& CreateStashCollectionItemWidget(Node& parent);
    static StashCollection& CreateStashCollectionItem(Node& parent);
    static WildCardCollectionCardItem& CreateWildCardCollectionCardItem(Node& parent);
    static StashCollectionsWildCardView& CreateStashCollectionsWildCardView();
    static WildCardCollectionItem& CreateWildCardCollectionItem(Node& parent);
    static StashCollectionItem& CreateStashCollectableItem(Node& parent);
    static StashCollectionView& CreateStashCollectionView();
    static StashInfoView& CreateStashCollectionsInfoView();
    static StashTokensInfoView& CreateStashTokensInfoView();
    static StashInfoView& CreateStashWildCardInfoView();
    static CollectableItemCard& CreateItemCard(Node& parent);
};
