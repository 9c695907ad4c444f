#include "Magic.h"

#include "MagicColorPickerSystem.h"
#include "MagicSystem.h"
#include "MagicUtility.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/elements/ICarpetAttackSystem.h"
#include "board/gravity/IGravitySystem.h"
#include "board/matching/Matchable.h"
#include "board/power/PowerPieceActivation.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"

void Magic::Members(MemberList& m) {
    m("idToTarget", idToTarget);
    m("ignoreTargetsAtCellsContainingIds", ignoreTargetsAtCellsContainingIds);
    m("fallbackColor", fallbackColor);
    m("attackDuration", attackDuration);
    m("extraAttackDurationPerAdditionalColor", extraAttackDurationPerAdditionalColor);
    m("searchForTargetsDuration", searchForTargetsDuration);
    m("initialSearchForTargetsDelay", initialSearchForTargetsDelay);
    m("searchForTargetsInterval", searchForTargetsInterval);
    m("initialSearchForGravityTargetsDelay", initialSearchForGravityTargetsDelay);
    m("searchForGravityTargetsInterval", searchForGravityTargetsInterval);
    m("delayBetweenColorCheck", delayBetweenColorCheck);
    m("maxDelayBetweenTargets", maxDelayBetweenTargets);
    m("delayBeforeDetonating", delayBeforeDetonating);
    m("failDuration", failDuration);
}

std::string Magic::FindMissingRequirement(const PieceDefinition& own,
                                          const PieceDefinitions& all) const {
    if (!own.HasComponent<Colorable>()) return "a Colorable for its Magic";
    if (idToTarget.empty()) return "the idToTarget of its Magic";
    for (const std::string& id : ignoreTargetsAtCellsContainingIds)
        if (!all.Get(id)) return "the piece \"" + id + "\" for its Magic";
    return all.Get(idToTarget) ? "" : "the piece \"" + idToTarget + "\" for its Magic";
}

void Magic::ChooseColour(Piece& piece) const {
    auto& state = *piece.GetState<ColorableState>();
    if (state.Colors() != MatchColors::None) return;
    const auto& picker = *piece.GameBoard().GetSystem<MagicColorPickerSystem>();
    const MatchColors mostFrequent = picker.MostFrequentAvailableColor();
    state.SetColors(mostFrequent != MatchColors::None ? mostFrequent : fallbackColor);
}

// ---------------------------------------------------------------- the attack
namespace {
// Keeps a cell that the magic has emptied free until the cells around it have taken their hits.
void BlockCellUntilHit(Piece& magic, Coord at) {
    magic.GameBoard().GetSystem<IGravitySystem>()->BlockCellForSeconds(at, BoardTime::DeltaTime());
}

// If the piece is under an attachment, only the attachment is hit.
void AttackAndReplace(Piece& magic, Piece& target, const AttackScope& attacks, PieceLocks& locks) {
    const Cell& cell = *target.Cell();
    if (Piece* const attachment = cell.GetPiece(BoardLayer::Attachments))
        return attacks.DirectHit(*attachment, cell.coord, HitType::Power, &magic);
    locks.UnlockPiece(&target);
    BlockCellUntilHit(magic, cell.coord);
    attacks.DirectHit(target, cell.coord, HitType::Power, &magic);
    for (const Cell* const neighbour : cell.GetNeighbors(CellsFilter::OnlyEnabledCells))
        attacks.AttackCell(neighbour->coord, HitType::Neighbor);
}

Routine AttackColours(const Magic* magic, Piece* piece, std::shared_ptr<PieceLocks> locks) {
    if (!piece->Cell()) co_return;
    const Coord at = piece->Cell()->coord;
    IGameBoard& board = piece->GameBoard();
    auto& picker = *board.GetSystem<MagicColorPickerSystem>();
    std::vector<MatchColors> colours;
    if (const MatchColors own = ColorableState::TryGetColour(piece); own != MatchColors::None)
        colours.push_back(own);
    picker.UpdateMostFrequentAvailableColor();
    magic->ChooseColour(*piece);
    picker.FillTargetColors(colours, board.GetSystem<MagicSystem>()->GetNumColorsToTarget());
    picker.LockColors(colours);
    co_yield OnExit([&picker, colours] { picker.ReleaseColors(colours); });

    const AttackScope attacks =
        board.Attacking().CreateAttackScope(ColorableState::TryGetColour(piece));
    co_yield MagicUtility::AttackAllOfColor(
        {*piece, at, *magic, colours, locks, board.GetSystem<IPowerComboSystem>()->Random()},
        [=](Piece& target) { AttackAndReplace(*piece, target, attacks, *locks); });
    BlockCellUntilHit(*piece, at);
    if (auto* const carpets = board.GetSystem<ICarpetAttackSystem>())
        carpets->TryHitCell(piece->Cell());
}
}  // namespace

void Magic::PieceInitialized(Piece& piece) const {
    InstallActivation(piece, [this](Piece* fired, std::shared_ptr<PieceLocks> locks) {
        return AttackColours(this, fired, std::move(locks));
    });
}
