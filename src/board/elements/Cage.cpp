#include "Cage.h"

#include "board/matching/IMatchingSystem.h"
#include "board/model/Cells.h"

static bool IsPower(const HitInfo& hit) { return hit.attackInfo.hitType == HitType::Power; }

void Cage::PieceInitialized(Piece& piece) const { piece.InstallCustomHitFilter(IsPower); }

CageSystem::CageSystem(const Cells& cells, IMatchingSystem& matchingSystem,
                       IAttackSystem& attackSystem)
    : cells_(cells),
      attackSystem_(attackSystem),
      willClearCluster_(matchingSystem.WillClearCluster.Connect(
          [this](RecycledList<Coord>& coords) { OnWillClearCluster(coords); })),
      cellAttacked_(attackSystem.CellAttacked.Connect(
          [this](const CellAttackInfo& attack) { OnCellAttacked(attack); })) {}

static Piece* FindCage(const Cell* cell) {
    Piece* const piece = cell ? cell->GetPiece(BoardLayer::Attachments) : nullptr;
    return piece && piece->Has<Cage>() ? piece : nullptr;
}

// Pieces in cages aren't cleared. Their cages take the hit instead.
void CageSystem::OnWillClearCluster(RecycledList<Coord>& coordsToClear) {
    RecycledList<Piece*> cages;
    for (std::size_t i = coordsToClear.size(); i-- > 0;) {
        Piece* const cage = FindCage(cells_.Get(coordsToClear[i], CellsFilter::OnlyEnabledCells));
        if (!cage) continue;
        cages.push_back(cage);
        coordsToClear.erase(coordsToClear.begin() + std::ptrdiff_t(i));
    }
    if (cages.empty()) return;
    const AttackScope attacks = attackSystem_.CreateAttackScope();
    for (Piece* const cage : cages)
        attacks.DirectHit(*cage, cage->Cell()->coord, HitType::Power, nullptr);
}

void CageSystem::OnCellAttacked(const CellAttackInfo& attack) {
    if (attack.hitType != HitType::Power) return;
    const Cell* const cell = cells_.Get(attack.at, CellsFilter::OnlyEnabledCells);
    if (!cell) return;
    for (const Cell* const neighbour : cell->GetNeighbors(CellsFilter::OnlyEnabledCells))
        if (Piece* const cage = FindCage(neighbour)) OnNeibourShake.Raise(*cage);
}
