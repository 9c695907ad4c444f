#include "AnimatedButton.h"

#include "UISetup.h"
#include "engine/draw/cameras/ornament.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/random/random.h"
#include "foundation/time/clock.h"
#include "ui/languages/L.h"
#include "ui/toolkit/labels/UILabel.h"

#include <cmath>

namespace {
constexpr Vector3 restingScale{1, 1, UIWidget::DEFAULT_SCALE_Z};
constexpr float pressedScale = 0.7f;
}  // namespace

void AnimatedButton::Members(MemberList& m) { m("constantWobble", constantWobble_); }

void AnimatedButton::Properties(PropertyList& p) {
    bool wobbles = constantWobble_, isDisabled = Disabled();
    p("ConstantWobble", wobbles, {}, true);
    p("Disabled", isDisabled);
    SetConstantWobble(wobbles);
    SetDisabled(isDisabled);
}

// Marks the button as an Ornament, because its wobble never ends. Without that, its screen would
// never count as idle.
void AnimatedButton::MarkWobbleAsOrnament() {
    if (constantWobble_ && !Owner().Find<Ornament>()) Owner().Add<Ornament>();
}

void AnimatedButton::OnEnabled() {
    MarkWobbleAsOrnament();
    if (::UIButton* const button = UIButton())
        clicked_ = button->Clicked.Connect([this](::UIButton& one) { HandleButtonClicked(one); });
}

void AnimatedButton::OnDisabled() {
    clicked_ = {};
    animFiber_.Terminate();
}

UIButton* AnimatedButton::UIButton() const {
    if (!cachedUiButton_) cachedUiButton_ = Owner().Find<::UIButton>();
    return cachedUiButton_.Get();
}

void AnimatedButton::SetConstantWobble(bool wobbles) {
    constantWobble_ = wobbles;
    MarkWobbleAsOrnament();
    ReflectState();
}

bool AnimatedButton::Disabled() const { return !UIButton() || !UIButton()->Enabled(); }

void AnimatedButton::SetDisabled(bool disabled) {
    if (UIButton()) UIButton()->SetEnabled(!disabled);
    ReflectState();
}

// ---------------------------------------------------------------- animation
void AnimatedButton::HandleButtonClicked(::UIButton&) { animFiber_.Start(AnimateClicked()); }
void AnimatedButton::ReflectState() { Owner().scale = restingScale; }
void AnimatedButton::PrepareAppearAnim() { Owner().scale = {}; }
void AnimatedButton::ViewWillAppear() { animationOffset_ = VellumRandom().GetNextFloat(); }

Routine AnimatedButton::AnimateClicked() {
    return FiberAnimation::Animate(0, UISetup::Instance().buttonWobblyPress,
                                   [node = Ref<Node>(Owner())](float part) {
                                       const float scale = LerpNoClamp(pressedScale, 1.0f, part);
                                       node->scale = {scale, scale, scale};
                                   });
}

Routine AnimatedButton::WobbleAnim(float delay) {
    const Ref<Node> node = Owner();
    co_yield OnExit([node] {
        if (!node) return;
        node->scale = restingScale;
        node->rotation = {};
    });
    node->scale = {};
    co_yield FiberHelper::Wait(delay);
    co_yield FiberAnimation::Animate(
        0, UISetup::Instance().buttonWobblyScaleIn, [node](float part) {
            const Vector3 from =
                Vector3{0.5f, 1.5f, UIWidget::DEFAULT_SCALE_Z} * std::clamp(2 * part, 0.0f, 1.0f);
            node->scale = LerpNoClamp(from, {1, 1, 1}, part);
        });
}

void AnimatedButton::Wobble() const {
    const Vector3 place = Owner().WorldPosition();
    const float o = animationOffset_;
    const float a = (place.x + place.y) * 0.1f + (o + 4) * float(frameClock.time) * (1 + 0.1f * o);
    Owner().scale = {1 + 0.01f * std::sin(a), 1 + 0.01f * std::cos(a), restingScale.z};
}

void AnimatedButton::OnUpdate() {
    if (animFiber_.IsTerminated() && constantWobble_ && !Disabled()) Wobble();
    animFiber_.Step();
    OnButtonUpdate();
}

// ---------------------------------------------------------------- with a title
void ButtonWithTitle::Members(MemberList& m) {
    AnimatedButton::Members(m);
    m("title", title_);
}

void ButtonWithTitle::Properties(PropertyList& p) {
    AnimatedButton::Properties(p);
    std::string title = Title();
    float textSize = TextSize();
    p("Title", title, Mark::SourceText);
    p("TextSize", textSize);
    SetTitle(std::move(title));
    SetTextSize(textSize);
    isTranslated_ = true;
}

// Translates the title, unless the label does that itself or Properties has set a translated one.
void ButtonWithTitle::OnFirstRun() {
    if (title_ && title_->DontLocalize() && !isTranslated_) SetTitle(L::Get(title_->Text()));
}

std::string ButtonWithTitle::Title() const { return title_ ? title_->Text() : ""; }

void ButtonWithTitle::SetTitle(std::string title) {
    if (title_) title_->SetText(std::move(title));
    ReflectState();
}

float ButtonWithTitle::TextSize() const { return title_ ? title_->TextHeight() : 0; }

void ButtonWithTitle::SetTextSize(float size) {
    if (title_) title_->SetTextHeight(size);
    ReflectState();
}
