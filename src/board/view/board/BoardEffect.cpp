/*
 * Runs short effects, from the copy of a template to its removal. SpawnEffectInstance makes the
 * copy, ensures that it has a BoardEffect and starts it. StartEffect sets the colour and then
 * starts a fiber, in which AnimateAndDespawn wraps the virtual AnimationLogic, calls onFinished
 * and destroys the node. EffectPart moves and fades single pictures beside this fiber, and takes
 * its tint from the BoardEffect above it, so the tint must be set before the parts first run.
 */
#include "BoardEffect.h"

#include "AddCopyOfTemplate.h"
#include "InsideBoard.h"
#include "VisualBoard.h"
#include "board/model/ColorableState.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/motion/particles.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <algorithm>

void BoardEffect::Members(MemberList& m) { m("duration", duration_); }

void BoardEffect::OnFirstRun() {
    if (!started_) StartEffect({});
}

void BoardEffect::StartEffect(EffectParameters parameters) {
    started_ = true;
    // Must come before the next line, which moves the parameters away and already runs the first
    // step of the animation.
    ApplyColour(parameters);
    logic_.Start(AnimateAndDespawn(std::move(parameters)));
}

void BoardEffect::Terminate() {
    onFinished = nullptr;
    // Ending the fiber runs the exit handler in AnimateAndDespawn, which destroys the node. Don't
    // use any members after this.
    logic_.Terminate();
}

// Static and with a Ref, because the effect destroys itself while others wait for it. An empty
// reference ends the wait at once.
Routine BoardEffect::WaitUntilFinished(Ref<BoardEffect> effect) {
    while (effect && effect->IsPlaying()) co_yield NextStep;
}

// any_cast matches the exact type only: a state must be stored as const RuntimeState*, since a
// plain RuntimeState* isn't recognized. Anything else gives nullopt.
static std::optional<MatchColors> ReadColours(const std::any& parameter) {
    if (const auto* const colours = std::any_cast<MatchColors>(&parameter)) return *colours;
    const auto* const state = std::any_cast<const RuntimeState*>(&parameter);
    // The stored pointer may be null, as dynamic_cast then gives null too.
    const auto* const coloured =
        state ? dynamic_cast<const IStateWithAssignableColour*>(*state) : nullptr;
    return coloured ? std::optional(coloured->Colors()) : std::nullopt;
}

void BoardEffect::ApplyColour(const EffectParameters& parameters) {
    // Only the first parameter can carry the colour. If none is found, SetColor isn't called and
    // the template's colours remain.
    const auto colours = parameters.empty() ? std::nullopt : ReadColours(parameters[0]);
    if (const auto colour = colours ? FindColor(*colours) : std::nullopt) SetColor(*colour);
}

std::optional<Colour> BoardEffect::FindColor(MatchColors colours) const {
    // None keeps the template's colours, while several colours at once get the default Colour from
    // GlowOf.
    if (colours == MatchColors::None) return {};
    return GlowOf(colours, Colour());
}

// Particles are tinted right away; pictures read the stored tint later, in EffectPart::OnFirstRun.
void BoardEffect::SetColor(Colour colour) {
    tint = colour;
    for (Particles* const particles : Owner().FindAllBelow<Particles>()) particles->tint = colour;
}

// Destroys the effect, however it ends. The board, and with it the pieces that the effect follows,
// may be destroyed in the middle of a frame; this ends the effect too.
Routine BoardEffect::AnimateAndDespawn(EffectParameters parameters) {
    // Comes first, so that it covers every way in which the rest can end. It holds a Ref to the
    // node instead of this, because the node may already be gone by then.
    co_yield OnExit([effect = Ref<Node>(Owner())] {
        if (effect) effect->Destroy();
    });
    const Ref<Node> board = *Owner().Parent();
    co_yield FiberHelper::RunWhile(AnimationLogic(std::move(parameters)),
                                   [board] { return bool(board); });
    // The order of the test matters: if the board is gone, so is this effect, and onFinished can't
    // be read. The local board lives in the routine's frame and can still be tested.
    if (board && onFinished) onFinished();
}

Routine BoardEffect::AnimationLogic(EffectParameters) {
    float length = duration_;
    // The last particle appears at delay + length and may live for the upper limit of its
    // lifetime. With a duration of 0.5 and particles of 0.2 + 0.6 + 0.4, the effect lasts 1.2.
    for (const Particles* const one : Owner().FindAllBelow<Particles>())
        length = std::max(length, one->delay + one->length + one->lifetime.high);
    co_yield FiberHelper::Wait(length);
}

// Particles move in the board's space, so that a moving effect leaves them behind.
BoardEffect* SpawnEffectInstance(VisualBoard& board, const std::string& effect, Vector3 localPos,
                                 EffectParameters parameters) {
    if (effect.empty()) return nullptr;
    Node* const shown = AddCopyOfTemplate(effect, board.Owner());
    if (!shown) return nullptr;
    shown->position = localPos;
    for (Particles* const particles : shown->FindAllBelow<Particles>(Search::All))
        particles->space = board.Owner();
    BoardEffect* const found = shown->Find<BoardEffect>();
    // A template without a BoardEffect gets a plain one, which lasts for the default duration or
    // as long as its particles.
    BoardEffect& started = found ? *found : shown->Add<BoardEffect>();
    if (board.VisibleArea() && !started.Flies()) shown->Add<InsideBoard>();
    // Started here to hand over the parameters. OnFirstRun then sees started_ and doesn't start it
    // again with none.
    started.StartEffect(std::move(parameters));
    board.runningAnimations.Add(started);
    return &started;
}

BoardEffect* SpawnEffectOverCell(VisualBoard& board, const std::string& effect, Vector2 cell) {
    const Vector2 at = cell + board.NormalPieceOffset();
    return SpawnEffectInstance(board, effect, {at.x, at.y, depthInFrontOfPieces});
}

// ---------------------------------------------------------------- parts
void EffectPart::Members(MemberList& m) {
    m("size", size_);
    m("alpha", alpha_);
    m("speedAcross", speed_.x);
    m("speedUp", speed_.y);
    m("gravity", gravity_);
    m("spin", spin_);
    m("takesTint", isTinted_);
}

void EffectPart::OnFirstRun() {
    const auto* const effect = Owner().FindAbove<BoardEffect>();
    if (Sprite* const sprite = Owner().Find<Sprite>(); sprite && effect && isTinted_)
        sprite->tint = effect->tint;
    // Applies the curves at time 0, before the first update.
    Show();
}

void EffectPart::OnUpdate() {
    time_ += frameClock.step;
    // The speed changes before the place does. With speed 2 upwards, gravity 10 and a step of 0.1,
    // the speed becomes 1 and the part rises by 0.1.
    speed_.y -= gravity_ * frameClock.step;
    Owner().position = Owner().position + Vector3(speed_ * frameClock.step);
    Owner().rotation = Owner().rotation * Quaternion::FromAngles({0, 0, spin_ * frameClock.step});
    Show();
}

void EffectPart::Show() {
    // Without a size curve the scale is 1, whatever the template has. Without an alpha curve, the
    // picture keeps its own alpha.
    const float size = size_.Empty() ? 1 : size_(time_);
    Owner().scale = {size, size, 1};
    if (Sprite* const sprite = Owner().Find<Sprite>(); sprite && !alpha_.Empty())
        sprite->tint.a = alpha_(time_);
}

Colour GlowOf(MatchColors colours, Colour otherwise) {
    switch (colours) {
        case MatchColors::Red: return Colour::FromHex(0xFF6F69);
        case MatchColors::Green: return Colour::FromHex(0x86E07F);
        case MatchColors::Blue: return Colour::FromHex(0x8493FF);
        case MatchColors::Yellow: return Colour::FromHex(0xFFCF4A);
        case MatchColors::Pink: return Colour::FromHex(0xFFE6EA);
        default: return otherwise;
    }
}
