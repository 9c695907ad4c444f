// The view that is shown when a level of a minigame is won. Minigames with their own result views
// also show one when a level is lost.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class ILevelCompleteView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("ContinueClicked", [this] { ContinueClicked(); });
    }
    virtual void Initialize(int levelIndex) = 0;
    // Called before the view is shown, if it will close by itself after the reward.
    virtual void ContinueAutomatically() {}
    void ContinueClicked() { ContinueSelected.Raise(); }

    Event<> ContinueSelected;
};
