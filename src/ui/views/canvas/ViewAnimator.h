// Components that play animations from templates: when a view opens or closes, when an element is
// touched, or when code asks for it.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/pointer.h"
#include "engine/motion/animation_player.h"

// Plays animations when its view opens and closes. Can be anywhere in the view.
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

    bool forceDisable = false;                      // true: StartAnimation does nothing
    ISceneObjectAnimationPlayer* player = nullptr;  // set by the controller
};

// Plays an animation when a finger touches the element, and another when it lets go.
class TouchAnimator : public EventTriggerAnimator, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    int HandledActions() const override { return PointerAction::Down | PointerAction::Up; }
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
