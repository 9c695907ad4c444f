#include "HiddenItemsHolder.h"

#include "engine/canvas/groups.h"
#include "engine/motion/transform_animation.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "minigames/hiddenitems/FindHiddenItemsBoards.h"
#include "ui/flights/TransformMoveUtility.h"

// ---------------------------------------------------------------- a slot on a shelf
void FindHiddenItemsHolderSlot::Members(MemberList& m) {
    m("targetItemID", targetItemID_, "Id of the thing that belongs here");
    m("targetItemScale", targetItemScale_);
}

void FindHiddenItemsHolderSlot::SetItemAndSize(Node& item) {
    item.SetParent(Owner(), KeepWorldTransform::Yes);
    item.GetRectangle().SetPosition({});
    item.position = {};
    item.scale = Vector3(targetItemScale_, targetItemScale_, 1);
    occupied = true;
}

// ---------------------------------------------------------------- a shelf
void FindHiddenItemsHolderComponent::Members(MemberList& m) {
    m("curtains", curtains_, "Plays \"Reveal\"");
    m("surroundings", surroundings_);
    m("chest", chest_);
    m("end", end_, "Shown where the chest was");
}

FindHiddenItemsHolderSlot* FindHiddenItemsHolderComponent::GetSlot(
    const std::string& hiddenItemId) const {
    for (auto* const slot : Owner().FindAllBelow<FindHiddenItemsHolderSlot>(Search::All))
        if (slot->TargetItemID() == hiddenItemId && !slot->occupied) return slot;
    return nullptr;
}

void FindHiddenItemsHolderComponent::ShowEnd() const {
    if (end_) end_->SetActive(true);
}

Routine FindHiddenItemsHolderComponent::Hide(float seconds, const Curve& curve) const {
    std::vector<Routine> moves;
    for (const auto& [part, movesTo] : surroundings_)
        moves.push_back(TransformMoveUtility::MoveFromToLocal(
            part, part->position, part->position + Vector3(movesTo), curve, seconds));
    return moves.empty() ? Routine() : FiberHelper::RunParallel(std::move(moves));
}

static Routine PlayReveal(Ref<ClipPlayer> curtains) {
    curtains->Play("Reveal");
    curtains->Owner().Call("Play");  // plays its sound
    while (curtains && curtains->IsPlaying()) co_yield NextStep;
}

Routine FindHiddenItemsHolderComponent::RevealNext() const { return PlayReveal(curtains_); }

// ---------------------------------------------------------------- changing shelves
void HiddenItemsHolderWidget::Members(MemberList& m) {
    m("currentHolder", currentPivot_);
    m("nextHolder", nextPivot_, "Behind the current shelf");
    m("flight", flightPivot_);
    m("environmentMovementCurve", environmentCurve_);
    m("environmentMovementDuration", environmentDuration_);
    m("chestBounceScale", bounceScale_);
    m("chestBounceCurve", bounceCurve_);
    m("chestBounceDuration", bounceDuration_);
    m("chestTilt", tilt_);
    m("flyDuration", flyDuration_);
    m("flyingCurveMidPoint", flyMidPoint_);
    m("flyingAnimationCurve", flyCurve_);
    m("flyingEndScale", flyEndScale_);
    m("flyingScaleCurve", flyScaleCurve_);
}

static FindHiddenItemsHolderComponent* CreateHolder(const TemplatePath& path, Node& parent) {
    Node* const holder = path.Copy(parent);
    if (!holder) return nullptr;
    holder->SetLayerRecursively(parent.layer);
    return holder->Find<FindHiddenItemsHolderComponent>();
}

void HiddenItemsHolderWidget::ShowHolder(const TemplatePath& current, const TemplatePath& next) {
    holder_ = CreateHolder(current, *currentPivot_);
    CreateNextHolder(next);
}

void HiddenItemsHolderWidget::CreateNextHolder(const TemplatePath& holder) {
    nextHolder_ = CreateHolder(holder, *nextPivot_);
}

FindHiddenItemsHolderSlot* HiddenItemsHolderWidget::GetSlot(const std::string& positionalId) const {
    return holder_ ? holder_->GetSlot(HiddenItemData::GetItemIDFromPositionalID(positionalId))
                   : nullptr;
}

static Routine ScaleTo(Ref<Node> node, float to, float seconds, const Curve& curve) {
    return FiberAnimation::Animate(seconds, curve, [node, from = node->scale.x, to](float part) {
        const float scale = from + (to - from) * part;
        if (node) node->scale = {scale, scale, 1};
    });
}

static Routine FadeOut(Ref<Node> node, float seconds) {
    return FiberAnimation::Animate(seconds, [=](float part) {
        if (auto* const group = node ? node->Find<CanvasGroup>() : nullptr) group->alpha = 1 - part;
    });
}

Routine HiddenItemsHolderWidget::FlyChest(const Ref<Node>& chest, Vector3 to) const {
    QuadraticMidPointBezier way;
    way.animationCurve = flyCurve_;
    way.startPoint = chest->WorldPosition();
    way.endPoint = to;
    way.SetIntermediateMidPoint(flyMidPoint_);
    const Vector3 angles = chest->rotation.Angles();
    return FiberHelper::RunParallel(
        {TransformMoveUtility::MoveOnQuadraticBezierCurve(chest, way, flyDuration_),
         FiberHelper::RunDelayed(flyDuration_ * 0.2f,
                                 ScaleTo(chest, flyEndScale_, flyDuration_ * 0.8f, flyScaleCurve_)),
         FiberHelper::RunDelayed(flyDuration_, FadeOut(chest, flyDuration_ * 0.3f)),
         FiberAnimation::RotateTransform(chest, angles, angles + Vector3(0, 0, tilt_), bounceCurve_,
                                         flyDuration_ * 0.5f)});
}

Routine HiddenItemsHolderWidget::FlyToReward(Self self, Ref<Node> reward) {
    const Ref<Node> chest = self->holder_ ? self->holder_->Chest() : Ref<Node>();
    if (!chest) co_return;
    co_yield ScaleTo(chest, self->bounceScale_, self->bounceDuration_, self->bounceCurve_);
    if (!self || !chest || !reward) co_return;
    chest->SetParent(*self->flightPivot_, KeepWorldTransform::Yes);
    co_yield self->FlyChest(chest, reward->WorldPosition());
    if (chest) chest->Destroy();
    if (self && self->holder_) self->holder_->ShowEnd();
}

// Everything on the old shelf is destroyed with it.
Routine HiddenItemsHolderWidget::ChangeHolder(Self self, TemplatePath next) {
    if (self->holder_) {
        co_yield self->holder_->Hide(self->environmentDuration_, self->environmentCurve_);
        if (self && self->holder_) co_yield self->holder_->RevealNext();
    }
    if (!self) co_return;
    if (self->holder_) self->holder_->Owner().Destroy();
    self->holder_ = self->nextHolder_;
    if (self->holder_) self->holder_->Owner().SetParent(*self->currentPivot_);
    self->CreateNextHolder(next);
}
