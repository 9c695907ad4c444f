#include "SpinnerInput.h"

#include "SpinnerPivotControllerRegistry.h"
#include "engine/canvas/canvas.h"
#include "engine/input/input.h"
#include "engine/motion/animation_player.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"
#include "persistence/device/IActivityEvents.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>

// ---------------------------------------------------------------- the area
void SpinnerDragArea::Members(MemberList& m) {
    m("speed", speed_,
      "Dragging by one canvas unit adds 60 times this to the speed, in degrees per second");
}

int SpinnerDragArea::HandledActions() const {
    using Action = PointerAction;
    return Action::Down | Action::Click | Action::DragBegin | Action::Drag | Action::DragEnd;
}

void SpinnerDragArea::OnPointer(const PointerEvent& event) {
    switch (event.action) {
        case PointerAction::Down: return Down.Raise(*this);
        case PointerAction::Click: return Clicked.Raise(*this);
        case PointerAction::DragBegin: return DragStarted.Raise(*this);
        case PointerAction::DragEnd: return DragEnded.Raise(*this);
        default: return;
    }
}

void SpinnerDragArea::OnUpdate() {
    if (input.IsAnythingHeld()) TouchDown.Raise(*this);
}

// Drags are measured in units of the canvas.
static float UnitsPerPixel(const Node& node) {
    const PointerEvent aPixel{.action = PointerAction::Drag, .position = {1, 0}, .moved = {1, 0}};
    return Length(MovementOnNode(node, aPixel));
}

SpinnerDragAreaHandler::SpinnerDragAreaHandler(SpinnerPivotControllerRegistry& registry,
                                               IActivityEvents& activity)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      registry_(registry),
      focusChanged_(activity.FocusChanged.Connect([this](bool) {
          if (!connections_.empty()) CallAll(&SpinnerPivotController::DragEnded);
      })) {}

void SpinnerDragAreaHandler::CallAll(void (SpinnerPivotController::*what)()) const {
    for (SpinnerPivotController* const one : registry_.Controllers()) (one->*what)();
}

void SpinnerDragAreaHandler::InitializeComponent(SpinnerDragArea& area) {
    auto& listening = connections_[&area];
    const auto tell = [&](Event<SpinnerDragArea&>& event, void (SpinnerPivotController::*what)()) {
        listening.push_back(event.Connect([this, what](const auto&) { CallAll(what); }));
    };
    listening.push_back(area.DragStarted.Connect([this](const SpinnerDragArea& from) {
        const float unitsPerPixel = UnitsPerPixel(from.Owner());
        for (SpinnerPivotController* const one : registry_.Controllers())
            one->DragStarted(from.Speed(), unitsPerPixel);
    }));
    tell(area.DragEnded, &SpinnerPivotController::DragEnded);
    tell(area.Clicked, &SpinnerPivotController::Click);
    tell(area.Down, &SpinnerPivotController::Down);
    tell(area.TouchDown, &SpinnerPivotController::ResetAutoFocusTimer);
}

// Ends running drags, because the view may close during one.
void SpinnerDragAreaHandler::TeardownComponent(SpinnerDragArea& area) {
    connections_.erase(&area);
    for (SpinnerPivotController* const one : registry_.Controllers())
        if (one->IsDragged()) one->DragEnded();
}

// ---------------------------------------------------------------- buttons
void SpinnerButton::Members(MemberList& m) {
    m("spinningSpeed", spinningSpeed_,
      "Acceleration while the button is held, in degrees per second squared");
}

void SpinnerButton::OnPointer(const PointerEvent& event) {
    isHeld_ = event.action == PointerAction::Down;
    if (isHeld_) turning_.Start(Turn());
}

// A tap counts as a short hold, so that it turns a person far enough to be noticed.
Routine SpinnerButton::Turn() {
    Down.Raise(*this);
    co_yield FiberHelper::Wait(0.3f);
    while (isHeld_) co_yield NextStep;
    Up.Raise(*this);
}

void SpinnerButtonHandler::InitializeComponent(SpinnerButton& button) {
    auto& listening = connections_[&button];
    listening.push_back(button.Down.Connect([this](const SpinnerButton& from) {
        latest_ = &from;
        for (SpinnerPivotController* const one : registry_.Controllers()) {
            one->StopRotation();
            one->StartRotation(from.SpinningSpeed());
        }
    }));
    listening.push_back(button.Up.Connect([this](const SpinnerButton& from) {
        if (latest_ != &from) return;  // another button has taken over
        for (SpinnerPivotController* const one : registry_.Controllers()) one->StopRotation();
    }));
}

// Stops the rotation, because a button that disappears while it's held is never released.
void SpinnerButtonHandler::TeardownComponent(SpinnerButton& button) {
    connections_.erase(&button);
    for (SpinnerPivotController* const one : registry_.Controllers())
        if (one->IsRotating()) one->StopRotation();
}

void SpinnerControls::Members(MemberList& m) { m("shown", shown_); }

SpinnerControlsHandler::SpinnerControlsHandler(SpinnerPivotControllerRegistry& registry)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      registry_(registry),
      changed_(registry.Changed.Connect([this] {
          for (const SpinnerControls* const one : controls_) Update(*one);
      })) {}

void SpinnerControlsHandler::InitializeComponent(SpinnerControls& controls) {
    controls_.push_back(&controls);
    Update(controls);
}

void SpinnerControlsHandler::TeardownComponent(SpinnerControls& controls) {
    std::erase(controls_, &controls);
}

void SpinnerControlsHandler::Update(const SpinnerControls& controls) const {
    controls.Shown().SetActive(!registry_.Controllers().empty());
}

// ---------------------------------------------------------------- animations
void SpinnerEventAnimator::Members(MemberList& m) {
    m("started", started);
    m("ended", ended);
}

static Routine StepWhileRunning(ISceneObjectAnimationPlayer* player) {
    for (; player->AnyRunning(); co_yield NextStep) player->Step();
}

SpinnerEventAnimatorController::SpinnerEventAnimatorController(
    ISpinnerPivotEvents& events, const IViewStack& viewStack,
    ISceneObjectAnimationPlayerFactory& animationPlayerFactory)
    : viewStack_(viewStack),
      player_(animationPlayerFactory.CreatePlayer()),
      started_(events.SpinningStarted.Connect(
          [this](ISpinnerPivot&) { Play(&SpinnerEventAnimator::started); })),
      ended_(events.SpinningEnded.Connect(
          [this](ISpinnerPivot&) { Play(&SpinnerEventAnimator::ended); })) {}
SpinnerEventAnimatorController::~SpinnerEventAnimatorController() = default;

void SpinnerEventAnimatorController::Play(Ref<SceneObjectAnimator> SpinnerEventAnimator::* which) {
    IView* const view = viewStack_.ForemostView();
    if (!view) return;
    for (const SpinnerEventAnimator* const one : view->Root().FindAllBelow<SpinnerEventAnimator>())
        player_->Play(one->*which);
    if (playing_.IsTerminated()) playing_.Start(StepWhileRunning(player_.get()));
}
