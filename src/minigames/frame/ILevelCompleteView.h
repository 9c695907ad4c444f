// After a won level of a minigame.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class ILevelCompleteView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("ContinueClicked", [this] { ContinueClicked(); });
    }
    virtual void Initialize(int levelIndex) = 0;
    virtual void GoOnByItself() {}  // a reward opens in front of it
    void ContinueClicked() { ContinueSelected.Raise(); }

    Event<> ContinueSelected;
};
