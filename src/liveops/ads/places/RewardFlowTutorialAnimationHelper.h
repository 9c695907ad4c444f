// Fades in the node that a TutorialElementWaitForTargetToBeVisible activates, in the same way as a
// view.
#pragma once
#include "engine/motion/animation_player.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"

class TutorialElementWaitForTargetToBeVisible;

struct IInjectAnimationPlayers {
    virtual ~IInjectAnimationPlayers() = default;
    virtual void Inject(ISceneObjectAnimationPlayerFactory& players) = 0;
};

// Waits for the element to report a visible node, then plays the fades itself, since the node
// isn't opened as a view.
class RewardFlowTutorialAnimationHelper : public Component, public IInjectAnimationPlayers {
public:
    void Members(MemberList& m) override;
    void Inject(ISceneObjectAnimationPlayerFactory& players) override;
    void OnUpdate() override;

private:
    void HandleObjectBecameVisible(const Node& object);

    Ref<TutorialElementWaitForTargetToBeVisible> tutorialElement_;
    // Created before the handler is connected, so the handler uses it without a check.
    std::unique_ptr<ISceneObjectAnimationPlayer> player_;
    // The handler captures this, so the connection must not outlive the component.
    Connection becameVisible_;
};
