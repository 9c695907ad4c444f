// Components that play written animations: for a view that arrives or leaves, and on demand.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/pointer.h"
#include "engine/motion/animation_player.h"

// Anywhere in a view.
class ViewAnimator : public Component {
public:
    void Members(MemberList& m) override;
    Ref<SceneObjectAnimator> fadeIn, fadeOut;
};

class EventTriggerAnimator : public ComponentLifecycleBroadcaster {
public:
    void StartAnimation(const Ref<SceneObjectAnimator>& animator) {
        if (player && !forceDisable) player->Play(animator);
    }

    bool forceDisable = false;                      // it starts nothing
    ISceneObjectAnimationPlayer* player = nullptr;  // given by the controller
};

// Answers the finger.
class TouchAnimator : public EventTriggerAnimator, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    int Wants() const override { return PointerAction::Down | PointerAction::Up; }
    void OnPointer(const PointerEvent& event) override {
        StartAnimation(event.action == PointerAction::Down ? downAnimator : upAnimator);
    }

    Ref<SceneObjectAnimator> downAnimator, upAnimator;
};

class EventTriggerAnimatorController : ComponentLifecycleHandler<EventTriggerAnimator> {
public:
    explicit EventTriggerAnimatorController(ISceneObjectAnimationPlayer& player)
        : ComponentLifecycleHandler(InitializationTiming::Creation), player_(player) {}

private:
    void InitializeComponent(EventTriggerAnimator& trigger) override { trigger.player = &player_; }
    ISceneObjectAnimationPlayer& player_;
};
