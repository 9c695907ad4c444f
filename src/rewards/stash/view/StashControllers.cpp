#include "StashControllers.h"

#include "AssetModel.h"
#include "StashInfoViews.h"
#include "liveops/collections/ICollectableItemsGivers.h"
#include "ui/views/stack/ShowUntil.h"

// A press on the wild cards opens them, or explains how to get one if the player has none.
Routine StashViewController::Run() {
    const Ref<StashView> view = AssetModel::CreateStashView();
    const auto tell = [this](Event<>& heard, Event<>& raised) {
        connections_.push_back(heard.Connect([&raised] { raised.Raise(); }));
    };
    tell(view->SelectedCollectionInfo, SelectedCollectionInfo);
    tell(view->SelectedTokensInfo, SelectedTokensInfo);
    connections_.push_back(view->SelectedWildCards.Connect([this] {
        (model_.NewItemPoints() >= 1 ? SelectedWildCards : SelectedWildCardInfo).Raise();
    }));
    connections_.push_back(view->SelectedCollection.Connect(
        [this](const SharedPresentableCollection& one) { SelectedCollection.Raise(one); }));
    connections_.push_back(model_.ItemUnlocked.Connect([view](const auto&, const auto&) {
        if (view) view->Refresh();
    }));
    view->Initialize(model_);
    return ShowUntil(viewPresentation_, view, view->Dismissed);
}

Routine StashCollectionViewController::Run(SharedPresentableCollection collection) {
    const Ref<StashCollectionView> view = AssetModel::CreateStashCollectionView();
    showInfo_ = view->ShowInfo.Connect([this] { ShowInfo.Raise(); });
    view->Initialize(*collection);
    return ShowUntil(viewPresentation_, view, view->Dismissed);
}

Routine StashCollectionsWildCardViewController::Run() {
    const Ref<StashCollectionsWildCardView> view = AssetModel::CreateStashCollectionsWildCardView();
    connections_.push_back(view->UsePressed.Connect([this, view](const ICollectableItem& item) {
        newItemGiver_.GiveNewItem(item);
        if (view) view->Refresh();
    }));
    connections_.push_back(model_.ItemUnlocked.Connect([view](const auto&, const auto&) {
        if (view) view->Refresh();
    }));
    view->Initialize(model_);
    return ShowUntil(viewPresentation_, view, view->Dismissed);
}

// ---------------------------------------------------------------- explanations
Routine StashInfoViewBaseController::Run() {
    const Ref<StashInfoView> view = CreateView();
    return ShowUntil(viewPresentation_, view, view->Dismissed);
}

StashInfoView& StashCollectionsInfoViewController::CreateView() const {
    return AssetModel::CreateStashCollectionsInfoView();
}

StashInfoView& StashWildCardInfoViewController::CreateView() const {
    return AssetModel::CreateStashWildCardInfoView();
}

StashInfoView& StashTokensInfoViewController::CreateView() const {
    StashTokensInfoView& view = AssetModel::CreateStashTokensInfoView();
    view.Initialize(*configGetter_.Get());
    return view;
}
