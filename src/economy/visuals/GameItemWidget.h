// Shows any item, with the visuals that its domain creates. Hidden if there are none.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "economy/grants/GameItemId.h"
#include "foundation/events/event.h"

struct IGameItemWidget {
    virtual ~IGameItemWidget() = default;
    Event<> ItemChanged;
    virtual const GameItemId& Item() const = 0;
    virtual Node& Anchor() = 0;  // the node that the visuals fill
};

class GameItemWidget : public ComponentLifecycleBroadcaster, public IGameItemWidget {
public:
    void Members(MemberList& m) override { m("item", item_); }

    const GameItemId& Item() const override { return item_; }
    void SetItem(GameItemId item) {
        item_ = std::move(item);
        ItemChanged.Raise();
    }
    Node& Anchor() override { return Owner(); }

private:
    GameItemId item_;
};
