#include "Jelly.h"

#include "board/attacks/IAttackSystem.h"
#include "board/model/Piece.h"

static bool IsNoClick(const HitInfo& hit) { return hit.attackInfo.hitType != HitType::Click; }

void Jelly::PieceInitialized(Piece& piece) const { piece.InstallCustomHitFilter(IsNoClick); }
