// The stash, which shows each collection as a lid, and the view of a single collection.
#pragma once
#include "engine/canvas/text.h"
#include "rewards/stash/StashPresentation.h"
#include "ui/views/stack/GenericView.h"

class GameItemWidget;
class Image;
class ProgressBarWidget;
class WidgetProgressBar;

using SharedPresentableCollection = std::shared_ptr<const PresentableCollectableItemsCollection>;

// The title of a collection. Each collection can have its own template for it.
class StashCollectionText final : public Component {
public:
    void Members(MemberList& m) override { m("text", text_); }
    void Initialize(std::string_view name) const;

private:
    Ref<Text> text_;
};

class StashCollection final : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("OnPressed", [this] { Pressed.Raise(collection_); });
    }
    void Initialize(SharedPresentableCollection collection);

    Event<const SharedPresentableCollection&> Pressed;

private:
    void ShowProgress(const ICollectableItemsCollection& collection) const;

    Ref<Image> background_;
    Ref<Node> textPivot_, checkmark_, badge_, progress_;
    Ref<ProgressBarWidget> progressBar_;
    Ref<GameItemWidget> progressBarReward_;
    SharedPresentableCollection collection_;
};

class StashView final : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override;

    void Initialize(const CollectableItemsPresentationModel& model);
    void Refresh();

    Event<> Dismissed, SelectedCollectionInfo, SelectedTokensInfo, SelectedWildCards;
    Event<const SharedPresentableCollection&> SelectedCollection;

private:
    Ref<Node> contentPivot_;
    Ref<WidgetProgressBar> progressBar_;
    Ref<Text> progressBarText_, newItemPointsText_;
    const CollectableItemsPresentationModel* model_ = nullptr;
    std::vector<int> shownNumbers_;
    std::vector<Ref<StashCollection>> items_;
    std::vector<Connection> presses_;
};

class StashCollectionView final : public GenericView {
public:
    void Members(MemberList& m) override { m("itemsPivot", itemsPivot_); }
    void Actions(ActionList& a) override;
    void Initialize(const PresentableCollectableItemsCollection& collection) const;

    Event<> ShowInfo, Dismissed;

private:
    Ref<Node> itemsPivot_;
};
