// For levels whose last feast has a view of its own: a touch skips it. Main levels use the
// LevelCompletedBreakerView.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class AftermathView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("Skip", [this] { Skip(); });
    }

    void Skip() { Skipped.Raise(); }
    Event<> Skipped;
};
