#include "UIButton.h"

#include "IToolkitViews.h"
#include "UICamera.h"
#include "ZenthraUIDebugData.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

void UIButton::Members(MemberList& m) {
    m("ID", ID, "Sent instead of the payload, unless it's negative");
    m("receiver", receiver_);
    m("methodName", methodName_);
    m("payload", payloadText_);
    m("clickOnEscapeKey", clickOnEscapeKey);
    m("clickType", clickType);
    m("mood", mood);
    m("pressSpeedCurve", pressSpeedCurve, "Actions a second, by the seconds it's held");
}

void UIButton::Properties(PropertyList& p) {
    MethodReference receiver;
    int payload = ID;
    p("Receiver", receiver);
    p("PayloadAsInt", payload);
    p("ClickOnEscapeKey", clickOnEscapeKey);
    SetReceiver(receiver);
    if (payload != ID) SetPayloadAsInt(payload);
}

void UIButton::SetReceiver(const MethodReference& receiver) {
    receiver_ = receiver.receiver;
    methodName_ = receiver.message;
}

std::any UIButton::Payload() const {
    if (ID >= 0) return ID;
    return payload_.has_value() || payloadText_.empty() ? payload_ : std::any(payloadText_);
}

void UIButton::SetPayload(std::any payload) {
    const int* const number = std::any_cast<int>(&payload);
    ID = number ? *number : -1;
    payload_ = std::move(payload);
    payloadText_.clear();
}

// ---------------------------------------------------------------- actions
void UIButton::FireEvent() {
    Clicked.Raise(*this);
    timeSinceLastEventFired_ = 0;
    if (!receiver_ || methodName_.empty()) return;
    LastActivatedMethod = methodName_;
    const UIEvent event{&Owner(), Payload()};
    LogAction(event.payload);
    if (UIMessages::arePrinted)
        UIMessages::Print(*receiver_, methodName_, PayloadText(event.payload));
    const UIEvent* const outer = std::exchange(UIEvent::Current, &event);
    if (receiver_->Call(methodName_) == 0) receiver_->LogUnansweredCall(methodName_);
    UIEvent::Current = outer;
}

// Temporary copies are logged with the name of their parent.
void UIButton::LogAction(const std::any& payload) const {
    if (!ZenthraUIDebugData::DebugData) return;
    const Node* const parent = Owner().Parent();
    const bool isTemporary = parent && Owner().name.find("_temp_") != std::string::npos;
    ZenthraUIDebugData::LogAction(Format(
        "Button:{0},RecievingMethod:{1},Payload:{2}", isTemporary ? parent->name : Owner().name,
        methodName_, payload.has_value() ? PayloadText(payload) : std::string("null")));
}

// ---------------------------------------------------------------- touches and keys
void UIButton::OnClick() {
    if (Running() && clickType == ClickType::Click) FireEvent();
}

void UIButton::OnPress(bool isDown) {
    isPressed_ = isDown && Running();
    if (!isPressed_) return;
    PressedDown.Raise(*this);
    pressTimeStamp_ = frameClock.time;
    if (clickType != ClickType::Click) FireEvent();
}

void UIButton::OnUpdate() {
    const IToolkitViews* const views = IToolkitViews::Current;
    if (clickOnEscapeKey && views && views->IsEscapeKeyDownAndAvailable(Owner().layer)) FireEvent();
    if (clickType == ClickType::Hold) RepeatWhileHeld();
}

void UIButton::RepeatWhileHeld() {
    if (!isPressed_ || UICamera::InputDisabled() || !UICamera::IsUnderPointer(Owner())) return;
    const float rate = pressSpeedCurve(float(frameClock.time - pressTimeStamp_));
    timeSinceLastEventFired_ += frameClock.step;
    if (rate > 0 && 1 / rate < timeSinceLastEventFired_) FireEvent();
}
