// What views have for turning somebody: an area for the finger, buttons that are held, and what
// moves along.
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

// Beside a picture that can be touched, which may be invisible.
class SpinnerDragArea final : public ComponentLifecycleBroadcaster, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    int Wants() const override;
    void OnPointer(const PointerEvent& event) override;
    void OnUpdate() override;

    float Speed() const { return speed_; }  // degrees a second for each unit and frame

    Event<SpinnerDragArea&> DragStarted, DragEnded, Clicked, Down;
    Event<SpinnerDragArea&> TouchDown;  // in each frame in which anything is held, wherever

private:
    float speed_ = 0.03f;
};

// SpinnerButton: { spinningSpeed: 400 }. Stands beside a Button, which only looks like one.
class SpinnerButton final : public ComponentLifecycleBroadcaster, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    int Wants() const override { return PointerAction::Down | PointerAction::Up; }
    void OnPointer(const PointerEvent& event) override;

    float SpinningSpeed() const { return spinningSpeed_; }  // gained in each second

    Event<SpinnerButton&> Down, Up;

private:
    Routine Turn();

    float spinningSpeed_ = 0;
    bool isHeld_ = false;
    Fiber turning_;
};

// Shows a node only while there is somebody to turn.
class SpinnerControls final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    Node& Shown() const { return *shown_; }

private:
    Ref<Node> shown_;
};

// In the view on top these play when anything begins to turn, and when it rests again.
class SpinnerEventAnimator final : public Component {
public:
    void Members(MemberList& m) override;
    Ref<SceneObjectAnimator> started, ended;
};

// ---------------------------------------------------------------- who hears them
class SpinnerDragAreaHandler final : ComponentLifecycleHandler<SpinnerDragArea> {
public:
    SpinnerDragAreaHandler(SpinnerPivotControllerRegistry& registry, IActivityEvents& activity);

private:
    void InitializeComponent(SpinnerDragArea& area) override;
    void TeardownComponent(SpinnerDragArea& area) override;
    void TellAll(void (SpinnerPivotController::*what)()) const;

    SpinnerPivotControllerRegistry& registry_;
    std::map<const SpinnerDragArea*, std::vector<Connection>> listening_;
    const Connection focusChanged_;  // a finger that the window has lost
};

class SpinnerButtonHandler final : ComponentLifecycleHandler<SpinnerButton> {
public:
    explicit SpinnerButtonHandler(SpinnerPivotControllerRegistry& registry)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable), registry_(registry) {}

private:
    void InitializeComponent(SpinnerButton& button) override;
    void TeardownComponent(SpinnerButton& button) override;

    SpinnerPivotControllerRegistry& registry_;
    std::map<const SpinnerButton*, std::vector<Connection>> listening_;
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
    std::vector<const SpinnerControls*> all_;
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
