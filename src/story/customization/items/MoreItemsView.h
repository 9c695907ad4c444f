// Tells where further items come from.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

struct MoreItemsView final : GenericView {
    void Actions(ActionList& a) override {
        a("Close", [this] { CloseClicked.Raise(); });
    }
    Event<> CloseClicked;
};
