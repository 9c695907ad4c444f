// Explains where players get more items.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

struct MoreItemsView final : GenericView {
    void Actions(ActionList& a) override {
        a("Close", [this] { CloseClicked.Raise(); });
    }
    Event<> CloseClicked;
};
