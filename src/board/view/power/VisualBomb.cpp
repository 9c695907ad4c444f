#include "VisualBomb.h"

#include "board/model/Piece.h"
#include "board/power/PowerPieceActivation.h"
#include "board/view/board/VisualBoard.h"
#include "engine/motion/skelda_extensions.h"

void VisualBomb::Members(MemberList& m) {
    m("endEffect", endEffect_);
    m("endEffectLarge", endEffectLarge_);
    m("skelda", skelda_);
    m("fuseAnimationName", fuseAnimationName_);
    m("comboAnimationName", comboAnimationName_);
    m("feedback", feedback_);
}

void VisualBomb::OnInitialized() {
    dying_ = GetPiece().DeathSequenceStarted.Connect([this] { Explode(); });
    if (skelda_ && !fuseAnimationName_.empty()) skelda_->Play(1, fuseAnimationName_, Loop::Yes);
}

void VisualBomb::Explode() {
    if (const auto at = ExplosionCellOf(GetPiece()))
        SpawnEffectOverCell(GetVisualBoard(), endEffect_, Vector2(*at));
    GetVisualBoard().HapticFeedback().StartHapticFeedback(feedback_);
}

// The rules remove the bomb when its blast begins, and this destroys its view.
static Routine PlayBlast(VisualBoard* board, Ref<Figure> bomb, std::string animation, Vector3 at,
                         std::string blast, HapticFeedbackType feedback) {
    if (bomb) {
        bomb->Owner().position.z = depthInFrontOfPieces;
        const auto swelling =
            SkeldaExtensions::PlayAnimation(*bomb, 0, animation, Loop::No, ForceUpdate::Yes);
        while (bomb && !swelling->IsOver()) co_yield NextStep;
        if (bomb) bomb->Owner().SetActive(false);
    }
    board->HapticFeedback().StartHapticFeedback(feedback);
    SpawnEffectInstance(*board, blast, {at.x, at.y, depthInFrontOfPieces});
}

Routine VisualBomb::RunComboAnimation() {
    return PlayBlast(&GetVisualBoard(), skelda_, comboAnimationName_, Owner().position,
                     endEffectLarge_, feedback_);
}
