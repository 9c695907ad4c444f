#include "PieceProgressionWidget.h"

#include "engine/motion/transform_animation.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- the bar
void PieceProgressionBar::Members(MemberList& m) {
    m("progressSlider", progressSlider_);
    m("progressOverlay", progressOverlay_);
    m("easingCurve", easingCurve_);
    m("overlayCurve", overlayCurve_);
}

void PieceProgressionBar::Set(float progress) {
    progressSlider_->value = std::clamp(progress, 0.0f, 1.0f);
}

// If a tap cuts this short, the bar still gets its final value.
Routine PieceProgressionBar::Animate(float progress, float duration) {
    const Ref<PieceProgressionBar> self = *this;
    const float from = progressSlider_->value, to = std::clamp(progress, 0.0f, 1.0f);
    co_yield OnExit([self, to] {
        if (!self) return;
        self->Set(to);
        self->progressOverlay_->alpha = self->overlayCurve_.Eased(1);
    });
    std::vector<Routine> both;
    both.push_back(FiberAnimation::Animate(duration, easingCurve_, [=](float part) {
        if (self) self->Set(std::lerp(from, to, std::clamp(part, 0.0f, 1.0f)));
    }));
    both.push_back(FiberAnimation::Animate(duration, overlayCurve_, [=](float alpha) {
        if (self) self->progressOverlay_->alpha = alpha;
    }));
    co_yield FiberHelper::RunParallel(std::move(both));
}

// ---------------------------------------------------------------- the widget
void PieceProgressionWidget::Members(MemberList& m) {
    m("autoRun", autoRun_);
    m("mainContainer", mainContainer_);
    m("mainCanvasGroup", mainCanvasGroup_);
    m("progressBarContainer", progressBarContainer_);
    m("progressBar", progressBar_);
    m("iconContainer", iconContainer_);
    m("progressValueLabel", progressValueLabel_);
    m("pieceUnlockedContainer", pieceUnlockedContainer_);
    m("unlockedIconContainer", unlockedIconContainer_);
    m("animationInDuration", animationInDuration_);
    m("animationInDelay", animationInDelay_);
    m("animateInCurve", animateInCurve_);
    m("animationOutDuration", animationOutDuration_);
    m("animationOutDelay", animationOutDelay_);
    m("animateOutCurve", animateOutCurve_);
    m("progressAnimationDuration", progressAnimationDuration_);
    m("scaleBumpDuration", scaleBumpDuration_);
    m("scaleBumpCurve", scaleBumpCurve_);
}

void PieceProgressionWidget::OnUpdate() {
    fiberRunner_.Step();
    progressFiberRunner_.Step();
}

void PieceProgressionWidget::OnDisabled() {
    if (visualPiece_) visualPiece_->Destroy();
    ComponentLifecycleBroadcaster::OnDisabled();
}

void PieceProgressionWidget::OnDestroyed() {
    fiberRunner_.Terminate();
    progressFiberRunner_.Terminate();
    ComponentLifecycleBroadcaster::OnDestroyed();
}

void PieceProgressionWidget::Initialize(IPieceProgressionController& progressionController) {
    controller_ = &progressionController;
    Activate(false);
    if (autoRun_) AutoSetup();
}

void PieceProgressionWidget::ShowSteps(int currentStep, int targetStep) {
    progressValueLabel_->Set(Format("{0}/{1}", currentStep, targetStep));
}

void PieceProgressionWidget::Setup(int currentStep, int targetStep, int level) {
    SetupVisualPiece(level, *iconContainer_);
    ShowSteps(currentStep, targetStep);
    progressBar_->Set(float(currentStep) / float(targetStep));
}

void PieceProgressionWidget::SetupVisualPiece(int level, Node& container) {
    if (visualPiece_) visualPiece_->Destroy();
    const auto id = controller_->GetPieceId(level);
    const auto* const database =
        Templates::Current().FindData<PieceProgressionDatabase>(PieceProgressionDatabase::path);
    Node* const icon = id && database ? database->CreateVisual(*id, container) : nullptr;
    if (icon) visualPiece_ = *icon;
}

// If the player has just reached a new piece, shows that one, without a bar.
void PieceProgressionWidget::AutoSetup() {
    const int now = controller_->GetCurrentLevel();
    const bool isNew = controller_->GetPieceId(now - 1) != controller_->GetPieceId(now);
    const int level = now - (isNew ? 1 : 0);
    if (!controller_->ShouldRun() || !controller_->HasNextPiece(level)) return;
    Setup(controller_->GetNextPieceCurrentStep(), controller_->GetNextPieceTargetStep(), level);
    if (isNew) SetupVisualPiece(level, *unlockedIconContainer_);
    progressBarContainer_->SetActive(!isNew);
    pieceUnlockedContainer_->SetActive(isNew);
    Activate(true);
}

// ---------------------------------------------------------------- animations
static Routine WaitUntilDone(Ref<PieceProgressionWidget> widget, const FiberRunner* runner) {
    while (widget && !runner->IsDone()) co_yield NextStep;
}

Routine PieceProgressionWidget::RunMovement(Vector3 from, Vector3 to, float delay) {
    const bool arrives = to != Vector3();
    const float duration = arrives ? animationInDuration_ : animationOutDuration_;
    const Curve& curve = arrives ? animateInCurve_ : animateOutCurve_;
    const auto show = [container = mainContainer_, group = mainCanvasGroup_, from, to,
                       arrives](float part) {
        if (!container || !group) return;
        container->scale = from + (to - from) * part;
        group->alpha = std::clamp(arrives ? part : 1 - part, 0.0f, 1.0f);
    };
    fiberRunner_.Run(FiberHelper::RunDelayed(delay, FiberAnimation::Animate(duration, curve, show)),
                     StepOnce::Yes);
    return WaitUntilDone(*this, &fiberRunner_);
}

// Once the bar is full, the piece's icon bounces.
Routine PieceProgressionWidget::AnimateProgress(int currentStep, int targetStep) {
    const Ref<PieceProgressionWidget> self = *this;
    ShowSteps(currentStep, targetStep);
    const float progress = float(currentStep) / float(targetStep);
    progressFiberRunner_.Run(progressBar_->Animate(progress, progressAnimationDuration_),
                             StepOnce::Yes);
    co_yield WaitUntilDone(self, &progressFiberRunner_);
    if (!self || progress < 1) co_return;
    progressFiberRunner_.Run(
        FiberAnimation::LocalScaleAnimation(iconContainer_, scaleBumpCurve_, scaleBumpDuration_));
    co_yield WaitUntilDone(self, &progressFiberRunner_);
}
