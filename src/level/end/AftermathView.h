// A view for a celebration that a tap can skip. No level uses it: main levels have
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
