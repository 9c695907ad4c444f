#include "PieceUnlockedWidget.h"

#include "engine/motion/transform_animation.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "ui/languages/L.h"
#include "ui/views/effects/UIFadeUtility.h"

void PieceUnlockedWidget::Members(MemberList& m) {
    m("parcel", parcel_);
    m("parcelDuration", parcelDuration_, "Seconds until the parcel opens");
    m("messageLabel", messageLabel_);
    m("mainCanvasGroup", mainCanvasGroup_);
    m("iconContainer", iconContainer_);
    m("titleContainer", titleContainer_);
    m("textContainer", textContainer_);
    m("contentContainer", contentContainer_);
    m("playButtonContainer", playButtonContainer_);
    m("playButtonPivot", playButtonPivot_);
    m("unlockedMessage", unlockedMessage_, Mark::SourceText);
    m("animationInDuration", animationInDuration_);
    m("animationOutDuration", animationOutDuration_);
    m("animateInCurve", animateInCurve_);
    m("iconMoveCurve", iconMoveCurve_);
    m("iconMoveDuration", iconMoveDuration_);
    m("scaleBumpDuration", scaleBumpDuration_);
    m("scaleBumpCurve", scaleBumpCurve_);
}

void PieceUnlockedWidget::OnDisabled() {
    if (visualGoalPiece_) visualGoalPiece_->Destroy();
}

void PieceUnlockedWidget::Setup(const IPieceProgressionController& progressionController) {
    const auto id = progressionController.GetPreviousPieceId();
    const auto* const database =
        Templates::Current().FindData<PieceProgressionDatabase>(PieceProgressionDatabase::path);
    if (!id || !database) return;
    parcel_->SetStyle(database->GetParcel(*id));
    if (Node* const icon = database->CreateVisual(*id, *iconContainer_)) visualGoalPiece_ = *icon;
    messageLabel_->Set(Format(L::Get(unlockedMessage_), L::Get(database->GetReadableName(*id))));
}

static Routine WaitForWidget(Ref<PieceUnlockedWidget> widget, const FiberRunner* runner) {
    while (widget && !runner->IsDone()) co_yield NextStep;
}

Routine PieceUnlockedWidget::Run(Routine animation) {
    fiberRunner_.Run(std::move(animation), StepOnce::Yes);
    return WaitForWidget(*this, &fiberRunner_);
}

// After the parcel has opened, the parts appear one after another.
Routine PieceUnlockedWidget::AnimateInInternal() {
    const std::vector<Ref<Node>> parts{iconContainer_, titleContainer_, textContainer_};
    for (const Ref<Node>& part : parts) part->scale = {};
    co_yield parcel_->ReadyToOpen();
    co_yield FiberHelper::Wait(parcelDuration_);
    co_yield parcel_->Open();
    for (const Ref<Node>& part : parts)
        co_yield FiberAnimation::ScaleTransform(part, {}, {1, 1, 1}, animateInCurve_,
                                                animationInDuration_);
}

Routine PieceUnlockedWidget::Vanish() {
    return FiberHelper::RunParallel(
        {UIFadeUtility::FadeCanvasGroup(mainCanvasGroup_, 1, 0, animationOutDuration_ * 0.5f),
         FiberAnimation::ScaleTransform(contentContainer_, {1, 1, 1}, {}, animateInCurve_,
                                        animationOutDuration_)});
}

// The piece stays while its texts disappear, and then flies to the play button.
Routine PieceUnlockedWidget::AnimateOutInternal() {
    iconContainer_->SetParent(*contentContainer_->Parent(), KeepWorldTransform::Yes);
    const Vector3 place = playButtonContainer_->WorldPosition();
    std::vector<Routine> leaving;
    leaving.push_back(Vanish());
    leaving.push_back(FiberHelper::RunDelayed(
        scaleBumpDuration_,
        FiberAnimation::LocalScaleAnimation(iconContainer_, scaleBumpCurve_, scaleBumpDuration_)));
    co_yield FiberHelper::RunParallel(std::move(leaving));
    co_yield AnimatePieceToPlayButton();
    co_yield FiberAnimation::MoveTransform(playButtonContainer_,
                                           playButtonContainer_->WorldPosition(), place,
                                           iconMoveCurve_, iconMoveDuration_ * 0.5f);
}

Routine PieceUnlockedWidget::AnimatePieceToPlayButton() {
    const Vector3 meeting = playButtonPivot_->WorldPosition();
    std::vector<Routine> all;
    all.push_back(FiberAnimation::MoveTransform(playButtonContainer_,
                                                playButtonContainer_->WorldPosition(), meeting,
                                                iconMoveCurve_, iconMoveDuration_ * 0.5f));
    all.push_back(FiberAnimation::MoveTransform(iconContainer_, iconContainer_->WorldPosition(),
                                                meeting, iconMoveCurve_, iconMoveDuration_));
    all.push_back(FiberHelper::RunDelayed(
        0.2f, FiberAnimation::ScaleTransform(iconContainer_, {1, 1, 1}, {}, iconMoveCurve_,
                                             iconMoveDuration_ / 3)));
    all.push_back(FiberHelper::RunDelayed(
        iconMoveDuration_ * 0.25f, FiberAnimation::LocalScaleAnimation(
                                       playButtonContainer_, scaleBumpCurve_, scaleBumpDuration_)));
    return FiberHelper::RunParallel(std::move(all));
}
