// What the older toolkit's buttons have in common with the canvas, for screens that still name
// them.
#pragma once
#include "engine/node/component.h"

#include <any>

// Who sent the call that is being answered right now, and with what.
struct UIEvent {
    Node* sender;
    std::any payload = {};
    static inline const UIEvent* Current = nullptr;  // none while nobody does
};

// Numbers and texts as they are written; nothing for none, and for what can't be written.
std::string PayloadText(const std::any& payload);

// Calls an operation of another node: KorvaneUIButton: { receiver: "Panel", methodName: "Close" }
class KorvaneUIButton : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Invoke();

private:
    Ref<Node> receiver_;
    std::string methodName_;
};
