// A switch for developers. Some can only be turned one way.
#pragma once
#include "engine/node/component.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/records/members.h"

NAMED_ENUM(InteractiveState, AlwaysInteractive, InteractiveWhenDisabled, InteractiveWhenEnabled,
           NeverInteractive)

class CheatToggleWidget : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "Click"

    void Setup(bool isEnabled);
    void Click();
    void EnableInteraction() { ShowAs(true); }
    void DisableInteraction() { ShowAs(false); }

    Event<bool> Toggled;

private:
    void UpdateState();
    void ShowAs(bool interactive);

    std::vector<Ref<Node>> checkmarks_;  // shown while it's on
    InteractiveState interactiveState_ = InteractiveState::AlwaysInteractive;
    Ref<Node> interactivePivot_, nonInteractivePivot_;  // only one of them is shown
    bool isToggleEnabled_ = false;
};
