/*
 * Turns payloads of events into text, and lets a button call a method of its receiver by name.
 * During that call UIEvent::Current tells the method which node sent it.
 */
#include "UIEvent.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "foundation/text/format.h"

#include <utility>

template <class T> static bool WriteAs(const std::any& payload, std::string& text) {
    const T* const value = std::any_cast<T>(&payload);
    if (value) text = Format("{0}", *value);
    return value;
}

std::string PayloadText(const std::any& payload) {
    std::string text;
    // any_cast needs the exact type, so they are tried in turn until one fits. For other types the
    // text stays empty.
    std::ignore = WriteAs<int>(payload, text) || WriteAs<std::string>(payload, text) ||
                  WriteAs<bool>(payload, text) || WriteAs<float>(payload, text) ||
                  WriteAs<double>(payload, text) || WriteAs<std::int64_t>(payload, text) ||
                  WriteAs<const char*>(payload, text);
    return text;
}

void KorvaneUIButton::Members(MemberList& m) {
    m("receiver", receiver_);
    m("methodName", methodName_);
}

void KorvaneUIButton::Actions(ActionList& a) {
    a("Invoke", [this] { Invoke(); });
}

void KorvaneUIButton::Invoke() {
    const UIEvent event{&Owner()};
    // The event is on the stack, so it's valid only during the call. The outer one is put back
    // afterwards, because the called method may invoke another button.
    const UIEvent* const outer = std::exchange(UIEvent::Current, &event);
    if (receiver_->Call(methodName_) == 0) receiver_->LogUnansweredCall(methodName_);
    UIEvent::Current = outer;
}
