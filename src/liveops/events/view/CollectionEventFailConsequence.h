// Shows players who are about to give up a level what they would lose in the collection event.
#pragma once
#include "CollectionEventsAssets.h"
#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/text.h"
#include "level/session/IConsequence.h"

struct ICollectionEvents;
struct ICollectionEventsListener;

class CollectionEventFailConsequence : public Component {
public:
    void Members(MemberList& m) override;
    void Show(const std::string& item, int amount) const;

private:
    Ref<GameItemWidget> icon_;
    Ref<Text> amount_;
};

class CollectionEventConsequence : public IConsequence {
public:
    CollectionEventConsequence(const ICollectionEvents& collectionEvents,
                               const ICollectionEventsListener& listener,
                               CollectionEventsFeatureAssets& assets,
                               IConsequenceRegistry& registry)
        : collectionEvents_(collectionEvents), listener_(listener), assets_(assets) {
        registry.Register(*this);
    }
    bool IsValid(const LevelPlayingContext& context) const override;
    Routine Show(IConsequenceView& view) override;

private:
    int CollectedAmount() const;

    const ICollectionEvents& collectionEvents_;
    const ICollectionEventsListener& listener_;
    CollectionEventsFeatureAssets& assets_;
};
