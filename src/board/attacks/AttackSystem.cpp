/*
 * Turns attacks on cells into hits on pieces. A scope adds its number, colours and damage to each
 * attack and passes it on: AttackCell queues it until the next Tick, while the direct calls act at
 * once. For a cell, FindTarget searches the layers from the top, and the piece remembers the
 * scope's number. DirectHit then checks whether the piece can be hit and raises the events; no
 * health is changed here.
 */
#include "AttackSystem.h"

#include "Health.h"
#include "board/model/Cells.h"
#include "foundation/collections/contains.h"

// ---------------------------------------------------------------- attack scopes
namespace {
struct SingleDamage final : ICustomAttackDamage {
    int GetDamage(const Piece&) const override { return 1; }
};

// Without an attacker, or if its definition has no damage component, each hit deals 1. The
// fallback is static, so queued attacks can keep a pointer to it.
const ICustomAttackDamage& DamageOf(const Piece* attacker) {
    static const SingleDamage singleDamage;
    const auto* const own =
        attacker ? attacker->Definition().FindComponentImplementing<ICustomAttackDamage>()
                 : nullptr;
    return own ? *own : singleDamage;
}
}  // namespace

CellAttackInfo AttackScope::CreateCellAttackInfo(Coord at, HitType hitType, Piece* attacker) const {
    return {hitType, at, matchColors_, *this, attacker, &DamageOf(attacker)};
}

// The cell may still be disabled before the tick, so FindTarget checks this again.
void AttackScope::AttackCell(Coord at, HitType hitType, Piece* attacker) const {
    if (!cells_->IsLocationDisabled(at))
        attackOrders_->AttackCell(CreateCellAttackInfo(at, hitType, attacker));
}

void AttackScope::DirectHitCell(Coord at, HitType hitType, Piece* attacker) const {
    if (!cells_->IsLocationDisabled(at))
        attackOrders_->DirectHitCell(CreateCellAttackInfo(at, hitType, attacker));
}

// The piece is given, so FindTarget is skipped, and with it the hit flags, the filter and the
// limit of one hit per scope.
void AttackScope::DirectHit(Piece& piece, Coord at, HitType hitType, Piece* attacker) const {
    if (cells_->IsLocationDisabled(at)) return;
    const CellAttackInfo attack = CreateCellAttackInfo(at, hitType, attacker);
    attackOrders_->DirectHit({&piece, attack.attackDamage->GetDamage(piece), attack});
}

void AttackScope::DirectHit(Piece& piece) const {
    if (const Cell* const cell = piece.Cell())
        DirectHit(piece, cell->coord, HitType::None, nullptr);
}

// ---------------------------------------------------------------- finding the target
namespace {
bool IsPieceBlockingNewScopeAttacks(const Piece& piece, const CellAttackInfo& attack) {
    if (piece.Definition().multipleHitsPerScope) return false;
    const auto& hits = piece.scopedHits;
    return Contains(hits, attack.attackScope.Number());
}

bool CanAttackPiece(const Piece& piece, const CellAttackInfo& attack) {
    const PieceDefinition& definition = piece.Definition();
    // Every bit of the attack's type must be among the flags: with flags 6, type 2 passes, but
    // type 10 doesn't, because 6 & 10 is 2.
    if ((definition.hitFlags & attack.hitType) != attack.hitType) return false;
    if (IsPieceBlockingNewScopeAttacks(piece, attack)) return false;
    const auto* const filter = definition.FindComponentImplementing<IAttackHitFilter>();
    return !filter || filter->IsAttackAllowed(piece, attack);
}

// Once a scope has hit a piece that only takes one hit from each, the piece absorbs the scope's
// further attacks, so the layers below are spared.
bool IsBlockingAttacksInLayersBelowIt(const Piece& piece, const CellAttackInfo& attack) {
    return piece.Has<BlockAttacksBelowPiece>() || IsPieceBlockingNewScopeAttacks(piece, attack);
}
}  // namespace

Piece* AttackSystem::FindTarget(const CellAttackInfo& attack) const {
    const Cell* const cell = cells_.Get(attack.at, CellsFilter::OnlyEnabledCells);
    if (!cell) return nullptr;
    for (const BoardLayer layer : layersTopToBottom) {
        Piece* const piece = cell->GetPiece(layer);
        if (!piece) continue;
        // Asked before blocking, so a piece that shields the layers below can still be hit itself.
        // One that can't be hit and doesn't block lets the attack through.
        if (CanAttackPiece(*piece, attack)) return piece;
        if (IsBlockingAttacksInLayersBelowIt(*piece, attack)) return nullptr;
    }
    return nullptr;
}

// ---------------------------------------------------------------- the system
AttackScope AttackSystem::CreateAttackScope(MatchColors matchColours) {
    return {*this, cells_, matchColours, ++scopes_};
}

void AttackSystem::Tick() {
    if (enqueuedAttacks_.empty()) return;
    // Handlers may queue attacks during the loop. These go into the other list, so the one being
    // walked through doesn't change.
    resolvedAttacks_.swap(enqueuedAttacks_);
    for (const CellAttackInfo& attack : resolvedAttacks_) DirectHitCell(attack);
    resolvedAttacks_.clear();
}

void AttackSystem::DirectHitCell(const CellAttackInfo& attack) {
    CellAttacked.Raise(attack);
    Piece* const piece = FindTarget(attack);
    if (!piece) return;
    // Noted before the hit, so attacks of the same scope from within a handler already see it. It
    // also stays if DirectHit then refuses the hit.
    piece->scopedHits.push_back(attack.attackScope.Number());
    DirectHit({piece, attack.attackDamage->GetDamage(*piece), attack});
}

void AttackSystem::DirectHit(const HitInfo& ordered) {
    Piece* const piece = ordered.piece;
    if (!piece) return;
    HitInfo hit = ordered;
    if (piece->IsBusy()) {
        const auto* const rule =
            piece->Definition().FindComponentImplementing<IAllowDamageWhileBusy>();
        if (!rule || !rule->IsBusyDamageAllowed(ordered, hit.damage)) return;
    }
    if (!piece->CanBeHit(hit)) return;
    // Read before the events, whose handlers can change it. A piece that was already dying gets
    // hits, but no second lethal one.
    const bool wasDying = piece->IsDying();
    PieceHit.Raise(hit);
    piece->WasHit.Raise(hit);
    if (!wasDying && piece->IsDying()) PieceLethalHit.Raise(hit);
    PieceWasHit.Raise(hit);
}
