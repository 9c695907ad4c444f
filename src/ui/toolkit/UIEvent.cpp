#include "UIEvent.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"

#include <utility>

void KorvaneUIButton::Members(MemberList& m) {
    m("receiver", receiver_);
    m("methodName", methodName_);
}

void KorvaneUIButton::Actions(ActionList& a) {
    a("Invoke", [this] { Invoke(); });
}

void KorvaneUIButton::Invoke() {
    const UIEvent event{&Owner()};
    const UIEvent* const outer = std::exchange(UIEvent::Current, &event);
    if (receiver_->Call(methodName_) == 0) receiver_->TellUnanswered(methodName_);
    UIEvent::Current = outer;
}
