// Buttons and switches.
#pragma once
#include "engine/node/named_call.h"
#include "navigation.h"
#include "pointer.h"

struct Picture;

// Calls an operation by name, such as click: "Close"; NamedCall explains on which node. While
// pressed, the button can show another picture and move its content down.
class Button : public Component, public IPointerHandler, public INavigationHandler {
public:
    void Members(MemberList& m) override;
    int HandledActions() const override;
    void OnPointer(const PointerEvent& event) override;
    void OnDisabled() override { Show(false); }

    void Press();  // does the same as a tap
    void OnSubmit() override { Press(); }

    void SetUsable(bool usable);
    bool IsUsable() const { return usable_; }

    NamedCall click;
    Event<> Clicked;

private:
    void Show(bool pressed);

    const Picture *pressedPicture_ = nullptr, *unusablePicture_ = nullptr, *picture_ = nullptr;
    float pressedOffset_ = 0;
    bool usable_ = true, pressed_ = false, ignoresDoubleClicks_ = false;
};

// A switch that is on or off. Each state can have a node that is only shown then.
class Toggle : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override { Show(); }
    int HandledActions() const override { return int(PointerAction::Click); }
    void OnPointer(const PointerEvent& event) override;

    bool Get() const { return on_; }
    void Set(bool on);  // raises Changed only if the value changes
    Event<bool> Changed;

private:
    void Show();

    bool on_ = false;
    Ref<Node> onNode_, offNode_;
    NamedCall changed_;
};
