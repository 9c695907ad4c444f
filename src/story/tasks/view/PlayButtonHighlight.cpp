#include "PlayButtonHighlight.h"

#include "ChooseTaskView.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/canvas.h"
#include "engine/input/input.h"
#include "engine/motion/particles.h"
#include "engine/motion/transform_animation.h"
#include "engine/node/rectangle.h"
#include "foundation/collections/contains.h"
#include "foundation/time/clock.h"
#include "story/tasks/flow/IChooseTaskEvents.h"
#include "ui/views/stack/IView.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- the effect
void PlayButtonHighlightEffect::Members(MemberList& m) {
    m("movementPivot", movementPivot_);
    m("sourcePosition", sourcePosition_);
    m("destPosition", destPosition_);
    m("movementCurve", movementCurve_);
    m("particleSystem", particleSystem_);
}

Routine PlayButtonHighlightEffect::Play() const {
    co_yield FiberAnimation::MoveTransform(movementPivot_, sourcePosition_->WorldPosition(),
                                           destPosition_->WorldPosition(), movementCurve_);
    while (particleSystem_->IsAlive()) co_yield NextStep;
}

// ---------------------------------------------------------------- the button
void PlayButtonHighlight::Members(MemberList& m) {
    m("pivot", pivot_, "Visible while the highlight is on");
    m("bouncePivot", bouncePivot_);
    m("bounceCurve", bounceCurve_, "0 is the normal size, 1 the largest one");
    m("scaleAmount", scaleAmount_, "The largest size; 1 is the normal one");
    m("scaleOffset", scaleOffset_, "Seconds into the curve at which it starts");
    m("highlightEffect", highlightEffect_);
}

void PlayButtonHighlight::OnDestroyed() {
    ComponentLifecycleBroadcaster::OnDestroyed();
    animateFiber_.Terminate();
}

void PlayButtonHighlight::SetActive(bool active) {
    pivot_->SetActive(active);
    if (active)
        animateFiber_.Start(Bounce());
    else
        animateFiber_.Terminate();
}

void PlayButtonHighlight::ShowInFrontOf(Node& view) {
    if (viewBehind_ == view) return;
    viewBehind_ = view;
    lifted_.clear();
    if (Owner().IsBelow(view)) return;
    lifted_.emplace_back(*pivot_, view);
    lifted_.emplace_back(*bouncePivot_, view);
    if (effect_) lifted_.emplace_back(effect_->Owner(), view);
}

bool PlayButtonHighlight::IsTouchedInFront() const {
    return !lifted_.empty() && bouncePivot_->GetRectangle().Local().Contains(
                                   ScreenToNode(*bouncePivot_, input.pointer));
}

Routine PlayButtonHighlight::Bounce() {
    const Vector3 startScale = bouncePivot_->scale, growth = startScale * (scaleAmount_ - 1);
    co_yield OnExit([this, startScale] {
        if (bouncePivot_) bouncePivot_->scale = startScale;
        spawnEffectFiber_.Terminate();
        viewBehind_ = {};
        lifted_.clear();
    });
    spawnEffectFiber_.Start(ShowEffect());
    for (float time = scaleOffset_;; co_yield NextStep) {
        spawnEffectFiber_.Step();
        time = std::fmod(time + frameClock.step, bounceCurve_.Duration());
        bouncePivot_->scale = startScale + growth * bounceCurve_(time);
    }
}

Routine PlayButtonHighlight::ShowEffect() {
    if (!highlightEffect_) co_return;
    effect_ = MakeEffect();
    co_yield OnExit([this] {
        if (effect_) effect_->Owner().Destroy();
    });
    co_yield effect_->Play();
}

// Created at the top of the view, because the effect covers all of it.
PlayButtonHighlightEffect& PlayButtonHighlight::MakeEffect() const {
    Node* top = &Owner();
    while (top->Parent() && top->Parent()->FindRectangle()) top = top->Parent();
    auto& effect = Assets::Create<PlayButtonHighlightEffect>(highlightEffect_, *top);
    effect.Owner().GetRectangle().Write({.pivot = {0.2f, 0.2f}});
    effect.Owner().SetLayerRecursively(Owner().layer);
    return effect;
}

// ---------------------------------------------------------------- all buttons
PlayButtonHighlightController::PlayButtonHighlightController(IChooseTaskEvents& chooseTaskEvents,
                                                             const IViewStack& viewStack)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      viewStack_(viewStack),
      notEnoughCurrency_(chooseTaskEvents.NotEnoughCurrency.Connect([this] {
          SetActive(true);
          touchFiber_.Start(HighlightUntilTouch());
      })) {}

void PlayButtonHighlightController::InitializeComponent(PlayButtonHighlight& highlight) {
    indicators_.push_back(&highlight);
    highlight.SetActive(false);
}

void PlayButtonHighlightController::TeardownComponent(PlayButtonHighlight& highlight) {
    std::erase(indicators_, &highlight);
}

void PlayButtonHighlightController::SetActive(bool active) const {
    for (PlayButtonHighlight* const highlight : indicators_) highlight->SetActive(active);
}

// Lifts the button above the views that are open now. One of them, the message about the missing
// currency, closes meanwhile. Views that open later, such as a level, cover the button again. If
// the player presses it in front of the list of tasks, the list raises PlayClicked, because the
// button itself is still below the list and gets no touches.
Routine PlayButtonHighlightController::HighlightUntilTouch() const {
    const std::vector<Ref<IView>> views = viewStack_.ViewsFromTop();
    const Press& finger = input[PointerButton::Left];
    do {
        if (IView* const view = viewStack_.ForemostView(); view && Contains(views, Ref(*view)))
            for (PlayButtonHighlight* const highlight : indicators_)
                highlight->ShowInFrontOf(view->Root());
        co_yield NextStep;
    } while (!finger.held && !finger.wentDown);
    auto* const list = dynamic_cast<ChooseTaskView*>(viewStack_.ForemostView());
    const auto touched = std::ranges::find_if(indicators_, &PlayButtonHighlight::IsTouchedInFront);
    const bool follows = list && touched != indicators_.end();
    if (follows) (*touched)->Owner().Call("Play");  // plays its sound
    SetActive(false);
    if (follows) list->PlayClicked.Raise();
}
