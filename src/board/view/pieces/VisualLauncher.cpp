/*
 * Shows a launcher's state on its figure and throws paint at the pieces to be replaced. Changes of
 * hits or of the disabled state go to ReflectState, which picks the clips and runs AnimationLoop
 * in one fiber. A launch runs in a second fiber, blocks ReflectState while it lasts and calls it
 * at the end to catch up. Each blob of paint gets its colour and a BoardFlight as parameters,
 * follows its target and leaves a splash.
 */
#include "VisualLauncher.h"

#include "board/model/Piece.h"
#include "board/sources/LauncherState.h"
#include "board/view/board/VisualBoard.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/flights/TransformMoveUtility.h"

#include <algorithm>

void VisualLauncher::HealthTransitionAnimations::Members(MemberList& m) {
    m("health", health);
    m("transitionAnimation", transitionAnimation);
    m("loopAnimation", loopAnimation);
    m("alternativeLoopAnimation", alternativeLoopAnimation);
    m("minSecondsForAlternativeLoop", minSecondsForAlternativeLoop);
    m("maxSecondsForAlternativeLoop", maxSecondsForAlternativeLoop);
}

void VisualLauncher::Members(MemberList& m) {
    m("skeletonAnimation", skeletonAnimation_);
    m("flyingPiece", flyingPiece_);
    m("flashEffect", flashEffect_);
    m("disabledAnimation", disabledAnimation_);
    m("healthTransitionAnimations", healthTransitionAnimations_);
}

static std::string_view SkinName(MatchColors colour) {
    switch (colour) {
        case MatchColors::Blue: return "blue";
        case MatchColors::Green: return "green";
        case MatchColors::Pink: return "pink";
        case MatchColors::Red: return "red";
        case MatchColors::Yellow: return "yellow";
        // Empty means no skin of its own: OnInitialized then keeps the figure's default.
        default: return "";
    }
}

void VisualLauncher::OnInitialized() {
    auto& state = *GetPiece().GetState<LauncherState>();
    launcherState_ = &state;
    for (Event<>* const event : {&state.HitsChanged, &state.IsDisabledChanged})
        connections_.push_back(event->Connect([this] { ReflectState(); }));
    connections_.push_back(state.PiecesToReplaceChanged.Connect(
        [this] { launchFiber_.Start(PlayLaunchAnimation()); }));
    if (const auto skin = SkinName(state.colorToSpawn); !skin.empty())
        skeletonAnimation_->SetSkin(skin);
    ReflectState();
}

void VisualLauncher::OnUpdate() {
    // Stepped first, so when a launch ends and ReflectState starts a new loop, that loop is
    // stepped in the same update.
    launchFiber_.Step();
    animationFiber_.Step();
}

// ---------------------------------------------------------------- the pot
void VisualLauncher::ReflectState() {
    if (isLaunching_) return;
    // Otherwise the old loop could wake from its wait and play its alternative clip over the new
    // state.
    animationFiber_.Terminate();
    if (launcherState_->IsDisabled()) {
        skeletonAnimation_->Play(0, disabledAnimation_, Loop::Yes);
        return;
    }
    // The number must match exactly. Without an entry for it, no new clip starts and the figure is
    // left as it is.
    const auto found =
        std::ranges::find(healthTransitionAnimations_, launcherState_->HitsLeftToSpawn(),
                          &HealthTransitionAnimations::health);
    if (found != healthTransitionAnimations_.end()) animationFiber_.Start(AnimationLoop(*found));
}

// Takes the entry by value, so it can clear a name below without changing
// healthTransitionAnimations_, and so the next run starts from the full entry.
Routine VisualLauncher::AnimationLoop(HealthTransitionAnimations animations) {
    const auto playOnce = [this](const std::string& name) {
        return skeletonAnimation_->Play(0, name, Loop::No);
    };
    if (!animations.transitionAnimation.empty())
        for (const auto entry = playOnce(animations.transitionAnimation); !entry->IsOver();)
            co_yield NextStep;
    while (true) {
        skeletonAnimation_->Play(0, animations.loopAnimation, Loop::Yes);
        // The figure keeps looping by itself, so the fiber has nothing left to do.
        if (animations.alternativeLoopAnimation.empty()) co_return;
        // With a range of 3 to 6, the main loop runs for a random time between 3 and 6 seconds.
        // Then the alternative plays once for its length, and the main loop starts again.
        co_yield FiberHelper::Wait(random_.RangeFloat(animations.minSecondsForAlternativeLoop,
                                                      animations.maxSecondsForAlternativeLoop));
        const float length = playOnce(animations.alternativeLoopAnimation)->Length();
        // With the name cleared, the next pass starts the main loop and ends at the co_return
        // above.
        if (length <= 0) animations.alternativeLoopAnimation.clear();  // the figure doesn't have it
        co_yield FiberHelper::Wait(length);
    }
}

// ---------------------------------------------------------------- the paint
// The paint must land when the rules replace the pieces, so secondsUntilItFlies and the
// moveDuration of Effects/FlyingPaint must add up to the "flight" in Launcher.cpp.
Routine VisualLauncher::PlayLaunchAnimation() {
    constexpr float secondsUntilItFlies = 0.8f, flashDepth = -5;
    // Set before anything else, so a change of hits during the launch can't replace the launch
    // clip.
    isLaunching_ = true;
    animationFiber_.Terminate();
    SpawnEffectInstance(GetVisualBoard(), flashEffect_,
                        {Owner().position.x, Owner().position.y, flashDepth},
                        {launcherState_->colorToSpawn});
    const auto launch = skeletonAnimation_->Play(0, "reaction_0HP", Loop::No);
    co_yield FiberHelper::Wait(secondsUntilItFlies);
    // The paint leaves after 0.8 seconds even if the clip is shorter. A longer clip plays on while
    // the paint flies.
    SpawnFlyingPieces();
    while (!launch->IsOver()) co_yield NextStep;
    // Must be cleared before the call below, which would otherwise return at once and leave the
    // figure in its launch pose.
    isLaunching_ = false;
    ReflectState();
}

void VisualLauncher::SpawnFlyingPieces() {
    VisualBoard& board = GetVisualBoard();
    // The list is read when the paint leaves, not when the launch begins. Pieces without a view
    // get no paint.
    for (const Piece* const piece : launcherState_->PiecesToReplace())
        if (VisualPiece* const target = board.GetVisualPiece(*piece))
            SpawnEffectInstance(
                board, flyingPiece_, Owner().position,
                {launcherState_->colorToSpawn,
                 BoardFlight{Owner().position, target->Owner().position, Ref(*target)}});
}

void LauncherFlyingPiece::Members(MemberList& m) {
    m("spriteRenderer", spriteRenderer_);
    m("shadowSpriteRenderer", shadowSpriteRenderer_);
    // Adds its members beside the others, with no name of its own around them.
    pieceColors_.Members(m);
    m("scaleCurve", scaleCurve_);
    m("shadowOffsetCurve", shadowOffsetCurve_);
    m("shadowLocalOffsetPosition", shadowLocalOffsetPosition_);
    m("bezierData", bezierData_);
    m("splash", splash_);
    m("moveDuration", moveDuration_);
}

Routine LauncherFlyingPiece::AnimationLogic(EffectParameters parameters) {
    const auto colour = std::any_cast<MatchColors>(parameters.at(0));
    spriteRenderer_->picture = shadowSpriteRenderer_->picture = pieceColors_.Find(colour);
    // The flight is moved along inside the lambda's copy, so a target that disappears still leaves
    // its last position as the end.
    co_yield FiberAnimation::Animate(
        moveDuration_, [piece = Ref(*this),
                        flight = std::any_cast<BoardFlight>(parameters.at(1))](float part) mutable {
            if (piece) piece->SetFlightProgress(flight, part);
        });
    // Runs after the flight, so the splash appears where the blob stopped. Without a board above
    // it, there is none.
    if (auto* const board = Owner().FindAbove<VisualBoard>())
        SpawnEffectInstance(*board, splash_, Owner().position, {colour});
}

void LauncherFlyingPiece::SetFlightProgress(BoardFlight& flight, float part) {
    // The end can move between steps, so the curve is laid out anew before it is evaluated.
    bezierData_->SetControlPoints(flight.startPosition, flight.End());
    const Vector3 at = TransformMoveUtility::CubicBezierInterpolation(part, *bezierData_);
    const float size = scaleCurve_.Eased(part);
    Owner().position = {at.x, at.y, depthInFrontOfPieces};
    Owner().scale = {size, size, 1};
    // The offset follows its curve, not the path: a value of 0 means no offset, and 0.5 means half
    // of shadowLocalOffsetPosition_.
    shadowSpriteRenderer_->Owner().position =
        shadowLocalOffsetPosition_ * shadowOffsetCurve_.Eased(part);
}
