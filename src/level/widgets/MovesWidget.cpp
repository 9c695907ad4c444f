/*
 * Shows the level's count once at the start and again after each MovesChanged, with Show as the
 * single place that changes the text.
 */
#include "MovesWidget.h"

#include "engine/canvas/text.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"

void MovesWidget::Members(MemberList& m) { m("movesText", movesText_); }

void MovesWidget::Initialize(const ILevelSessionData& data) {
    auto& reader = *data.GetCustomData<ILevelPlayStateReader>();
    movesChanged_ = reader.MovesChanged.Connect([this](int moves) { Show(moves); });
    Show(reader.MovesLeft());
}

void MovesWidget::Show(int moves) {
    // Kept as a number so that DecreaseMoves can subtract from what is shown.
    currentMoves_ = moves;
    movesText_->Set(std::to_string(moves));
}

Node& MovesWidget::Pivot() { return movesText_->Owner(); }

// Ends at once and leaves the number alone, as this class has no animation.
Routine MovesWidget::AnimateAddedMoves(int, int) { co_return; }
