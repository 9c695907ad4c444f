// The view in which players turn a wild card into an item that they don't have yet.
#pragma once
#include "foundation/fibers/fiber.h"
#include "rewards/stash/StashPresentation.h"
#include "ui/views/stack/GenericView.h"

class CollectableItemCard;
class GameItemWidget;
class GrayableButton;
class Image;
class Text;
class WidgetProgressBar;

class WildCardCollectionCardItem final : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("OnPressed", [this] { CardSelected.Raise(*UncollectedItem); });
    }
    void Initialize(const PresentableCollectableItem& uncollectedItem);
    Routine Turn();  // ends when it lies face up

    void ShowCheckmark() const { checkmark_->SetActive(true); }
    void HideCheckmark() const { checkmark_->SetActive(false); }
    void Dim() const { dimmingOverlay_->SetActive(true); }
    void Brighten() const { dimmingOverlay_->SetActive(false); }

    const ICollectableItem* UncollectedItem = nullptr;
    Event<const ICollectableItem&> CardSelected;

private:
    Ref<Node> checkmark_, dimmingOverlay_;
    Ref<CollectableItemCard> card_;
};

// A row with the missing items of one collection.
class WildCardCollectionItem final : public Component {
public:
    void Members(MemberList& m) override;
    void Initialize(const WildCardCollectionsPresentationModel& model,
                    const PresentableWildCardCollection& collection);
    void Highlight(const ICollectableItem& item) const;
    void SetToDefaultState() const;
    WildCardCollectionCardItem* Find(const ICollectableItem& item) const;  // or null

    Event<> UsePressed;
    Event<const ICollectableItem&> CardSelected;

private:
    void AddCards(const PresentableWildCardCollection& collection);
    void SetCardsToDefaultState() const;

    Ref<Image> background_;
    Ref<Text> title_, progressBarText_;
    Ref<WidgetProgressBar> progressBar_;
    Ref<GameItemWidget> reward_;
    Ref<Node> itemPivot_, dimmingOverlay_;
    Ref<GrayableButton> useButton_;
    const WildCardCollectionsPresentationModel* model_ = nullptr;
    std::vector<Ref<WildCardCollectionCardItem>> items_;
    std::vector<Connection> connections_;
};

class StashCollectionsWildCardView final : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("DismissClicked", [this] { Dismissed.Raise(); });
    }
    void OnUpdate() override;

    void Initialize(const WildCardCollectionsPresentationModel& model);
    void Refresh();  // does nothing while a card is turning

    Event<> Dismissed;
    Event<const ICollectableItem&> UsePressed;

private:
    void CreateRows();
    void ShowAmount() const;
    void OnCardSelected(const ICollectableItem& item);
    void OnUsePressed();

    Ref<Node> contentPivot_, nothingMissing_;
    Ref<Text> wildCardAmountText_;
    const WildCardCollectionsPresentationModel* model_ = nullptr;
    std::vector<int> shownNumbers_;
    std::vector<Ref<WildCardCollectionItem>> items_;
    std::vector<Connection> connections_;
    const ICollectableItem* currentActiveCollectableItem_ = nullptr;
    Fiber cardAnimation_{FiberBucket::Manual};
};
