// Parts for the screens of the stash. No screen uses them yet.
#pragma once
#include "StashViews.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "economy/visuals/GameItemWidget.h"

class TextureWidget;

// Shows a collection as a row, even if it isn't unlocked yet.
class StashCollectionItemWidget final : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("OnClicked", [this] { Clicked.Raise(collection_); });
    }
    void Initialize(SharedPresentableCollection collection);

    Event<const SharedPresentableCollection&> Clicked;

private:
    void UpdateBadge() const;

    Ref<Image> icon_;
    Ref<Text> nameText_, progressText_;
    Ref<ProgressBarWidget> progressBar_;
    Ref<GameItemWidget> reward_;
    Ref<Node> badge_;
    SharedPresentableCollection collection_;
    Connection givenReward_;
};

// An item with its name.
class StashCollectionItem final : public Component {
public:
    void Members(MemberList& m) override;
    void Initialize(const ICollectableItem& item);
    Event<> ItemChanged;

private:
    Ref<TextureWidget> texture_;
    Ref<Text> nameText_;
};

// An item with its amount.
class StashGameItemWidget final : public LifecycleBroadcaster, public IGameItemWidget {
public:
    void Members(MemberList& m) override;
    const GameItemId& Item() const override { return item_; }
    Node& Anchor() override { return *iconAnchor_; }
    void Initialize(const GameItemAmount& amount);

private:
    Ref<Node> iconAnchor_;
    Ref<Text> amountText_;
    GameItemId item_;
};

// Holds nodes that are replaced together.
class StashViewContent final : public Component {
public:
    void Members(MemberList& m) override { m("parent", parent_); }
    void SetActive(std::vector<std::unique_ptr<Node>> objects);
    void SetInactive();

private:
    void DestroyAll();
    Ref<Node> parent_;
    std::vector<Ref<Node>> objects_;
};
