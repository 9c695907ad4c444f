// Shows that a button is pressed: it changes its sprite, and its content moves down.
#pragma once
#include "UIMessages.h"
#include "ui/toolkit/widgets/UISprite.h"

class PressedFace : public Component, public IUIInputHandler {
public:
    void Members(MemberList& m) override;
    void OnDisabled() override { Show(false); }
    void OnPress(bool isDown) override { Show(isDown && Running()); }

private:
    void Show(bool isPressed);

    Ref<UISprite> face_;
    std::string pressedSprite_, restingSprite_;
    float pressedOffset_ = 0;
    bool isPressed_ = false;
};
