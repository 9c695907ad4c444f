#include "VisualPieceHitEffects.h"

#include "board/attacks/Health.h"
#include "board/attacks/IAttackSystem.h"
#include "board/model/ColorableState.h"
#include "board/model/Piece.h"

#include <algorithm>

void VisualPieceHitEffects::Members(MemberList& m) {
    m("hitEffect", hitEffect_);
    m("deathEffect", deathEffect_);
    m("forceAlwaysDoHitEffect", forceAlwaysDoHitEffect_);
}

void VisualPieceHitEffects::OnInitialized() {
    hit_ = GetPiece().WasHit.Connect([this](const HitInfo& hit) { ShowHit(hit); });
}

void VisualPieceHitEffects::ShowHit(const HitInfo& hit) {
    if (!forceAlwaysDoHitEffect_ && Owner().Find<IVisualPieceDestructionHandler>()) return;
    const auto* const health = GetPiece().GetState<HealthState>();
    const RuntimeState *const colour = GetPiece().GetState<ColorableState>(), *const left = health;
    const Vector3 at = GetVisualPiece().Owner().position;
    if (!health || health->HitPoints() > 0)
        SpawnEffectInstance(GetVisualBoard(), hitEffect_, at - Vector3(0, 0, 1),
                            {hit.attackInfo.matchColours, left});
    else
        SpawnEffectInstance(GetVisualBoard(), deathEffect_, {at.x, at.y, std::min(at.z - 1, -1.0f)},
                            {colour, left});
}
