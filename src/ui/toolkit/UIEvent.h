// How toolkit buttons call actions of other nodes, with a sender and a payload. KorvaneUIButton
// does the same on a canvas, but without a payload.
#pragma once
#include "engine/node/component.h"

#include <any>

// The sender and the payload of the call that is being handled.
struct UIEvent {
    Node* sender;
    std::any payload = {};
    static inline const UIEvent* Current = nullptr;  // null outside such calls
};

// Numbers, bools and strings as text. Empty if there's no payload, or one of another type.
std::string PayloadText(const std::any& payload);

// Calls an action of another node: KorvaneUIButton: { receiver: "Panel", methodName: "Close" }
class KorvaneUIButton : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Invoke();

private:
    Ref<Node> receiver_;
    std::string methodName_;
};
