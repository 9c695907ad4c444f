/*
 * Installs a filter on each new piece that turns away hits of type Click.
 */
#include "Jelly.h"

#include "board/attacks/IAttackSystem.h"
#include "board/model/Piece.h"

static bool IsNotClick(const HitInfo& hit) { return hit.attackInfo.hitType != HitType::Click; }

void Jelly::PieceInitialized(Piece& piece) const { piece.InstallCustomHitFilter(IsNotClick); }
