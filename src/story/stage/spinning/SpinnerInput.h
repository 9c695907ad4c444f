// Components with which a view lets the player turn people: an area to drag on, buttons to hold,
// and animations that play meanwhile.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/pointer.h"
#include "engine/motion/scene_object_animation.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

#include <map>

class SpinnerPivotController;
class SpinnerPivotControllerRegistry;
struct IActivityEvents;
struct ISceneObjectAnimationPlayer;
struct ISceneObjectAnimationPlayerFactory;
struct ISpinnerPivotEvents;
struct IViewStack;

// Belongs next to a picture that can be touched. The picture may be invisible.
class SpinnerDragArea final : public ComponentLifecycleBroadcaster, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    int HandledActions() const override;
    void OnPointer(const PointerEvent& event) override;
    void OnUpdate() override;

    // Dragging by one canvas unit changes the turning speed by 60 times this, in degrees per
    // second.
    float Speed() const { return speed_; }

    Event<SpinnerDragArea&> DragStarted, DragEnded, Clicked, Down;
    // Raised in each frame while anything is held down: a finger anywhere on the screen, a mouse
    // button or a key.
    Event<SpinnerDragArea&> TouchDown;

private:
    float speed_ = 0.03f;
};

// SpinnerButton: { spinningSpeed: 400 }. The Button next to it is only there for its looks.
class SpinnerButton final : public ComponentLifecycleBroadcaster, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    int HandledActions() const override { return PointerAction::Down | PointerAction::Up; }
    void OnPointer(const PointerEvent& event) override;

    // Acceleration in degrees per second squared.
    float SpinningSpeed() const { return spinningSpeed_; }

    Event<SpinnerButton&> Down, Up;

private:
    Routine Turn();

    float spinningSpeed_ = 0;
    bool isHeld_ = false;
    Fiber turning_;
};

// Only shows its node while somebody can be turned.
class SpinnerControls final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    Node& Shown() const { return *shown_; }

private:
    Ref<Node> shown_;
};

// Animations that play when anything starts to turn, and when it stops. Only works in the foremost
// view.
class SpinnerEventAnimator final : public Component {
public:
    void Members(MemberList& m) override;
    Ref<SceneObjectAnimator> started, ended;
};

// ---------------------------------------------------------------- handlers
class SpinnerDragAreaHandler final : ComponentLifecycleHandler<SpinnerDragArea> {
public:
    SpinnerDragAreaHandler(SpinnerPivotControllerRegistry& registry, IActivityEvents& activity);

private:
    void InitializeComponent(SpinnerDragArea& area) override;
    void TeardownComponent(SpinnerDragArea& area) override;
    void CallAll(void (SpinnerPivotController::*what)()) const;

    SpinnerPivotControllerRegistry& registry_;
    std::map<const SpinnerDragArea*, std::vector<Connection>> connections_;
    const Connection focusChanged_;  // ends drags when the window gets or loses the focus
};

class SpinnerButtonHandler final : ComponentLifecycleHandler<SpinnerButton> {
public:
    explicit SpinnerButtonHandler(SpinnerPivotControllerRegistry& registry)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable), registry_(registry) {}

private:
    void InitializeComponent(SpinnerButton& button) override;
    void TeardownComponent(SpinnerButton& button) override;

    SpinnerPivotControllerRegistry& registry_;
    std::map<const SpinnerButton*, std::vector<Connection>> connections_;
    const SpinnerButton* latest_ = nullptr;
};

class SpinnerControlsHandler final : ComponentLifecycleHandler<SpinnerControls> {
public:
    explicit SpinnerControlsHandler(SpinnerPivotControllerRegistry& registry);

private:
    void InitializeComponent(SpinnerControls& controls) override;
    void TeardownComponent(SpinnerControls& controls) override;
    void Update(const SpinnerControls& controls) const;

    SpinnerPivotControllerRegistry& registry_;
    std::vector<const SpinnerControls*> controls_;
    const Connection changed_;
};

class SpinnerEventAnimatorController {
public:
    SpinnerEventAnimatorController(ISpinnerPivotEvents& events, const IViewStack& viewStack,
                                   ISceneObjectAnimationPlayerFactory& animationPlayerFactory);
    ~SpinnerEventAnimatorController();

private:
    void Play(Ref<SceneObjectAnimator> SpinnerEventAnimator::* which);

    const IViewStack& viewStack_;
    const std::unique_ptr<ISceneObjectAnimationPlayer> player_;
    Fiber playing_;
    const Connection started_, ended_;
};
