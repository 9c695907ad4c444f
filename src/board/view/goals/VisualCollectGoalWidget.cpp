#include "VisualCollectGoalWidget.h"

#include "board/goals/LevelAttemptData.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "story/media/SoundEffectTrigger.h"

#include <algorithm>
#include <cmath>

void VisualCollectGoalWidget::Members(MemberList& m) {
    m("animatingPivot", animatingPivot_);
    m("slotGrid", slotGrid_);
    m("slotTemplate", slotTemplate_);
    m("timerLabel", timerLabel_);
    m("timeIsUp", timeIsUp_);
    m("withoutGoals", noGoalsNode_);
}

void VisualCollectGoalWidget::InjectLevelAttempt(ILevelAttempt& attempt) {
    timer_ = attempt.Get<LevelAttemptTimer>();
    timerLabel_->Owner().SetActive(timer_);
}

void VisualCollectGoalWidget::OnEndOfFrame() {
    if (!timer_) return;
    timerLabel_->Set(std::to_string(int(std::ceil(std::max(timer_->TimeLeft(), 0.0f)))));
    if (timeIsUp_) UpdateTimeIsUpSign();
}

bool VisualCollectGoalWidget::HasTimeRunOut() const { return timer_ && timer_->TimeLeft() <= 0; }

void VisualCollectGoalWidget::UpdateTimeIsUpSign() const {
    Node& sign = timeIsUp_->Owner();
    if (sign.ActiveSelf() == HasTimeRunOut()) return;
    sign.SetActive(HasTimeRunOut());
    auto* const bell = sign.Find<SoundEffectTrigger>();
    if (bell && sign.ActiveSelf()) bell->Play();
}

void VisualCollectGoalWidget::ClearSlots() {
    slots_.clear();
    if (noGoalsNode_) noGoalsNode_->SetActive(false);  // the panel will show something else
}

void VisualCollectGoalWidget::SetupGoals(
    const std::vector<std::pair<IGoalData*, VisualGoalPiece*>>& goals) {
    ClearSlots();
    if (noGoalsNode_) noGoalsNode_->SetActive(goals.empty());  // bonus levels have no goals
    Owner().SetActive(noGoalsNode_ || !goals.empty());
    for (const auto& [goal, icon] : goals) {
        auto& slot = Assets::Create<VisualGoalSlot>(slotTemplate_, *slotGrid_);
        slot.Owner().SetLayerRecursively(slotGrid_->layer);
        slot.Initialize(*goal, *icon);
        slots_.emplace_back(slot);
    }
    lastSlotSize_ = slots_.empty() ? Vector2(50, 50) : GetGoalIconSize();
}

// If two goals need the same pieces, they are filled one after the other, as in the rules.
VisualGoalSlot* VisualCollectGoalWidget::FindSlot(std::string_view pieceId,
                                                  MatchColors colors) const {
    VisualGoalSlot* first = nullptr;
    for (const auto& slot : slots_) {
        if (!slot || !slot->IsMatch(pieceId, colors)) continue;
        if (slot->IsCounting()) return slot.Get();
        if (!first) first = slot.Get();
    }
    return first;
}

void VisualCollectGoalWidget::UpdateGoalNumber(std::string_view pieceId, MatchColors colors,
                                               bool hadPieceAnimateToGoal, int amountCollected) {
    if (VisualGoalSlot* const slot = FindSlot(pieceId, colors))
        slot->UpdateGoalAmount(amountCollected, hadPieceAnimateToGoal);
}

bool VisualCollectGoalWidget::GetFinalPosition(std::string_view pieceId, MatchColors colors,
                                               Vector3& place) const {
    const VisualGoalSlot* const slot = FindSlot(pieceId, colors);
    if (slot) place = slot->GetPivotPosition();
    return slot;
}

Vector2 VisualCollectGoalWidget::GetGoalIconSize() const {
    return slots_.empty() || !slots_.front() ? lastSlotSize_ : slots_.front()->GetVisualPivotSize();
}

int VisualCollectGoalWidget::AmountToCollect() const {
    int sum = 0;
    for (const auto& slot : slots_)
        if (slot) sum += slot->AmountToCollect();
    return sum;
}

bool VisualCollectGoalWidget::IsPlaying() const {
    if (timeIsUp_ && HasTimeRunOut() &&
        (!timeIsUp_->Owner().ActiveSelf() || timeIsUp_->IsPlaying()))
        return true;
    return std::ranges::any_of(slots_, [](const auto& slot) { return slot && slot->IsPlaying(); });
}

// Works even if the board and the panel have separate cameras, because these look at the same place
// in the world, only from different depths.
void VisualCollectGoalWidget::TransferToPanelLayer(Node& piece) {
    piece.SetLayerRecursively(animatingPivot_->layer);
    const Vector3 place = piece.WorldPosition();
    piece.SetParent(*animatingPivot_);
    piece.scale = {1, 1, 1};
    piece.SetWorldPosition({place.x, place.y, animatingPivot_->WorldPosition().z});
}

Vector3 VisualCollectGoalWidget::GetPiecePanelLayerPosition(const Node& piece) const {
    return piece.WorldPosition();
}
