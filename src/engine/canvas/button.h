// Buttons and switches.
#pragma once
#include "engine/node/named_call.h"
#include "navigation.h"
#include "pointer.h"

struct Picture;

// Calls an operation by name, upwards from its node: click: "Close". While it is pressed, it shows
// another picture and its content sinks.
class Button : public Component, public IPointerHandler, public INavigationHandler {
public:
    void Members(MemberList& m) override;
    int Wants() const override;
    void OnPointer(const PointerEvent& event) override;
    void OnDisabled() override { Show(false); }

    void Press();  // as a tap does
    void OnSubmit() override { Press(); }

    void SetUsable(bool usable);
    bool Usable() const { return usable_; }

    NamedCall click;
    Event<> Clicked;

private:
    void Show(bool pressed);

    const Picture *pressedPicture_ = nullptr, *unusablePicture_ = nullptr, *picture_ = nullptr;
    float sink_ = 0;
    bool usable_ = true, pressed_ = false, once_ = false;
};

// On or off; the two nodes show which.
class Toggle : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override { Show(); }
    int Wants() const override { return int(PointerAction::Click); }
    void OnPointer(const PointerEvent& event) override;

    bool Get() const { return on_; }
    void Set(bool on);  // tells only of changes
    Event<bool> Changed;

private:
    void Show();

    bool on_ = false;
    Ref<Node> shownOn_, shownOff_;
    NamedCall changed_;
};
