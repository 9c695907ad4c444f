/*
 * A mirror's death runs as a routine that chooses between breaking and turning into a new piece.
 * MirrorSystem writes the latest attack into the mirror's state, and Reflect reads it when the
 * death sequence starts. After a coloured hit from a neighbouring cell, Reflect waits, SpawnPiece
 * puts the new piece into the cell, and SetBusy holds that piece for a while. Views follow along
 * through StateChanged.
 */
#include "Mirror.h"

#include "board/attacks/Health.h"
#include "board/gravity/Gravity.h"
#include "board/model/ColorableState.h"
#include "board/model/Pieces.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"

void Mirror::Members(MemberList& m) {
    m("delayAfterNormalPieceAttack", delayAfterNormalPieceAttack);
    m("delayAfterSpawningOfNormalPiece", delayAfterSpawningOfNormalPiece);
    m("gravityDelayAfterSpawning", gravityDelayAfterSpawning);
    m("mirrorablePieceDefinition", mirrorablePieceDefinition);
}

std::string Mirror::FindMissingRequirement(const PieceDefinition&,
                                           const PieceDefinitions& all) const {
    // An empty string means that nothing is missing.
    if (all.Get(mirrorablePieceDefinition)) return {};
    return "the piece \"" + mirrorablePieceDefinition + "\" for its Mirror";
}

// ---------------------------------------------------------------- the new piece
namespace {
Routine SetBusy(const Mirror* mirror, Piece* piece) {
    piece->Busyness().Set<Mirror::BusyState>();
    piece->States().AddState<GravityBlockState>();
    co_yield BoardTime::Wait(mirror->delayAfterSpawningOfNormalPiece);
    piece->Busyness().Clear<Mirror::BusyState>();
    co_yield BoardTime::Wait(mirror->gravityDelayAfterSpawning);
    piece->States().RemoveState<GravityBlockState>();
}

// The mirror is about to be removed, so it leaves its cell now to make room.
void SpawnPiece(const Mirror& mirror, Piece& piece, MatchColors matchColors) {
    // Read before SetCell(nullptr), because the new piece still needs the coordinate afterwards.
    const Cell* const cell = piece.Cell();
    if (!cell) return;
    piece.SetCell(nullptr);
    IGameBoard& board = piece.GameBoard();
    // A definition without a ColorableState still gives a piece, but the colour is dropped.
    Piece* const reflection = board.Pieces().CreatePieceAt(
        mirror.mirrorablePieceDefinition, cell->coord, [matchColors](Piece& made) {
            if (auto* const colour = made.GetState<ColorableState>())
                colour->SetColors(matchColors);
        });
    board.RunLogic(SetBusy(&mirror, reflection));
}

// If the damage from a neighbouring cell has no colour, the mirror just breaks, because a piece
// without a colour would match no coloured piece.
bool WasAttackedByNormalPiece(const CellAttackInfo& attack) {
    return attack.hitType == HitType::Neighbor && attack.matchColours != MatchColors::None;
}

Routine Reflect(const Mirror* mirror, Piece* piece) {
    auto& state = *piece->GetState<MirrorState>();
    // A copy, because another hit during the waits below would overwrite lastAttackInfo and change
    // the colour.
    const CellAttackInfo attack = state.lastAttackInfo;
    if (!WasAttackedByNormalPiece(attack)) {
        // The system raises Damaged only while hit points are left, so a last hit that just breaks
        // the mirror is announced here.
        state.StateChanged.Raise(MirrorState::Damaged);
        co_return;
    }
    while (piece->IsBusy()) co_yield NextStep;
    state.StateChanged.Raise(MirrorState::Mirrored);
    piece->Busyness().Set<Mirror::BusyState>();
    co_yield BoardTime::Wait(mirror->delayAfterNormalPieceAttack);
    piece->Busyness().Clear<Mirror::BusyState>();
    SpawnPiece(*mirror, *piece, attack.matchColours);
}
}  // namespace

void Mirror::PieceInitialized(Piece& piece) const {
    // The sequence keeps a pointer to this component, which must therefore outlive the routines of
    // its pieces.
    piece.InstallDeathSequence([this](Piece& dying) { return Reflect(this, &dying); });
}

// ---------------------------------------------------------------- the system
// Remembers each attack before it takes hit points, because the last one decides what becomes of
// the mirror.
MirrorSystem::MirrorSystem(IAttackSystem& attackSystem)
    : pieceHit_(attackSystem.PieceHit.Connect([](const HitInfo& hit) {
          if (auto* const state = hit.piece->GetState<MirrorState>())
              state->lastAttackInfo = hit.attackInfo;
      })),
      pieceWasHit_(attackSystem.PieceWasHit.Connect([](const HitInfo& hit) {
          auto* const state = hit.piece->GetState<MirrorState>();
          const auto* const health = hit.piece->GetState<HealthState>();
          // A mirror with 2 hit points that loses one raises Damaged here. When the next hit takes
          // it to 0, Reflect chooses the event instead.
          if (state && health && health->HitPoints() > 0)
              state->StateChanged.Raise(MirrorState::Damaged);
      })) {}
