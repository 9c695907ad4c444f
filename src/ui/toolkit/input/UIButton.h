// When it's tapped, a button raises Clicked and calls an action of its receiver, which can read
// UIEvent::Current:
//
//   Send: { like: "toolkit/Button", UIButton: { receiver: ".", methodName: "SendLetter" } }
#pragma once
#include "UIMessages.h"
#include "engine/assets/properties.h"
#include "foundation/events/event.h"
#include "foundation/values/curve.h"
#include "ui/toolkit/UIEvent.h"

// Hold repeats while the button is held down. In a UIScrollablePanel, only Click works, because the
// panel keeps presses to itself.
NAMED_ENUM(UIClickType, Click, Press, Hold)
NAMED_ENUM(UIButtonMood, Neutral, Confirm, Dismiss)

class UIButton : public Component, public IUIInputHandler, public IHasProperties {
public:
    using ClickType = UIClickType;
    using ButtonMood = UIButtonMood;

    void Members(MemberList& m) override;
    void Properties(PropertyList& p) override;
    void OnUpdate() override;
    void OnDisabled() override { isPressed_ = false; }
    void OnPress(bool isDown) override;
    void OnClick() override;

    void FireEvent();  // same as a tap

    Event<UIButton&> PressedDown, Clicked;

    int ID = -1;  // unless negative, sent instead of the payload
    ClickType clickType = ClickType::Click;
    ButtonMood mood = ButtonMood::Neutral;  // has no effect
    Curve pressSpeedCurve;                  // actions per second, by how long it has been held
    bool clickOnEscapeKey = false;          // also reacts to the back key, if its view is on top

    MethodReference Receiver() const { return {receiver_, methodName_}; }
    void SetReceiver(const MethodReference& receiver);
    std::any Payload() const;
    void SetPayload(std::any payload);
    int PayloadAsInt() const { return ID; }
    void SetPayloadAsInt(int payload) { SetPayload(payload); }

    // The last action that any button called, for analytics. The button itself may no longer exist.
    static inline std::string LastActivatedMethod;

private:
    void LogAction(const std::any& payload) const;
    void RepeatWhileHeld();

    Ref<Node> receiver_;
    std::string methodName_, payloadText_;
    std::any payload_;
    double pressTimeStamp_ = 0;
    bool isPressed_ = false;
    float timeSinceLastEventFired_ = 0;
};

struct UIButtonExtensions {
    static UIButton* GetButton(const Component& part) { return part.Owner().Find<UIButton>(); }
};
