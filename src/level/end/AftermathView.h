// For levels whose celebration has a view of its own, which a tap skips. Main levels use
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
