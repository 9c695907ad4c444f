// The older toolkit's button, for screens that still name it.
#pragma once
#include "engine/canvas/button.h"

class UIButton : public Button {
public:
    void Members(MemberList& m) override {
        Button::Members(m);
        m("clickOnEscapeKey", clickOnEscapeKey);
    }

    bool clickOnEscapeKey = false;  // the back key presses it too
};
