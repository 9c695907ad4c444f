#include "VisualBomb.h"

#include "board/model/Piece.h"
#include "board/power/PowerPieceStates.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

void VisualBomb::Members(MemberList& m) {
    m("endEffect", endEffect_);
    m("endEffectLarge", endEffectLarge_);
    m("comboSize", comboSize_);
    m("look", look_);
}

void VisualBomb::OnInitialized() {
    dying_ = GetPiece().DeathSequenceStarted.Connect([this] { Explode(); });
}

void VisualBomb::Explode() {
    Vector3 at = Owner().position;
    if (const auto* const payload = GetPiece().GetState<SeekerPayload>())
        at = {float(payload->target.x), float(payload->target.y), at.z};
    SpawnEffectInstance(GetVisualBoard(), endEffect_, {at.x, at.y, beforeAllPieces});
}

// The rules take the bomb away when its blast begins, and its looks with it.
static Routine Swell(VisualBoard* board, Ref<Node> look, Curve size, Vector3 at,
                     std::string blast) {
    look->position.z = beforeAllPieces;
    for (float time = 0; look && time < size.Duration(); time += frameClock.step) {
        look->scale = {size(time), size(time), 1};
        co_yield NextStep;
    }
    if (look) look->SetActive(false);
    SpawnEffectInstance(*board, blast, {at.x, at.y, beforeAllPieces});
}

Routine VisualBomb::RunComboAnimation() {
    return Swell(&GetVisualBoard(), look_, comboSize_, Owner().position, endEffectLarge_);
}
