#include "MasterMindPiece.h"

#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/draw/picture.h"

void MasterMindPiece::Members(MemberList& m) {
    m("shapes", shapes_, "One for each colour");
    m("base", base_);
    m("faded", faded_, "Shown where a wrong button was");
    m("slotIdle", slotIdle_);
    m("slotCorrect", slotCorrect_);
    m("animator", animator_, "Plays \"Rest\", \"Sewn\", \"Sew\" and \"Roll\"");
    m("sews", sews_);
    m("rolls", rolls_);
}

// The player's saved data may be damaged, so any number is possible.
void MasterMindPiece::SetColor(int color) {
    const auto index = std::size_t(color);
    color_ = color;
    base_->picture = faded_->picture = index < shapes_.size() ? shapes_[index] : nullptr;
}

void MasterMindPiece::SetState(VisualState state) {
    using enum VisualState;
    state_ = state;
    animator_->Play(state == Correct ? "Sewn" : "Rest");
    base_->SetEnabled(state == Pending || state == Correct);
    faded_->SetEnabled(state == Incorrect);
    slotIdle_->SetActive(state == EmptySlot || state == Incorrect);
    slotCorrect_->SetActive(state == Correct);
}

void MasterMindPiece::SetPressable(bool pressable) const {
    Owner().Find<Button>()->SetEnabled(pressable);
}

void MasterMindPiece::PlayAnswer(bool isRight) {
    SetState(isRight ? VisualState::Correct : VisualState::Pending);
    slotIdle_->SetActive(!isRight);
    animator_->Play(isRight ? "Sew" : "Roll");
    (isRight ? sews_ : rolls_).Run(Owner());
}
