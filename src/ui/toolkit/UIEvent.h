// What the older toolkit's buttons have in common with the canvas, for screens that still name
// them.
#pragma once
#include "engine/node/component.h"

// Who sent the call that is being answered right now.
struct UIEvent {
    Node* sender;
    static inline const UIEvent* Current = nullptr;  // none while nobody does
};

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
