/*
 * Lays tiles on the bottom layer in answer to events of the board. A tile spreads in two ways:
 * directly to the other cells of a match, swap or combo, or by a SpreadPayload flag that a piece
 * picks up on a tile and carries to the cells it attacks. The handlers share no state of their own
 * beyond the tile's definition. What has spread is held by the pieces on the board and their
 * flags.
 */
#include "Spreader.h"

#include "Cage.h"
#include "board/attacks/Health.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/attacks/Power.h"
#include "board/combos/IComboLogic.h"
#include "board/matching/BoardInput.h"
#include "board/matching/IMatchingSystem.h"
#include "board/model/Pieces.h"
#include "board/power/ActiveRocketState.h"
#include "board/systems/IGameBoard.h"

#include <algorithm>

std::string SpreaderSystemSetup::FindUndefinedPiece(const PieceDefinitions& definitions) const {
    // Returns the id that couldn't be found, or an empty string if it's defined.
    return definitions.Get(spreadingPieceDefinition) ? "" : spreadingPieceDefinition;
}

SpreaderSystem::SpreaderSystem(IGameBoard& gameBoard, IPowerComboSystem& powerComboSystem,
                               IMatchingSystem& matchingSystem)
    : gameBoard_(gameBoard) {
    if (const auto* const setup = gameBoard.Setup().Get<SpreaderSystemSetup>())
        tile_ = gameBoard.Pieces().Definitions().Get(setup->spreadingPieceDefinition);
    // Nothing is connected without a tile, so the handlers, which lead to uses of tile_->id, don't
    // run.
    if (!tile_) return;
    IAttackSystem& attacking = gameBoard.Attacking();
    // Binds a member function to an event and keeps the connection with the system.
    const auto listen = [this](auto& event, auto handle) {
        connections_.push_back(
            event.Connect([this, handle](auto& happened) { (this->*handle)(happened); }));
    };
    listen(attacking.PieceLethalHit, &SpreaderSystem::OnPieceLethalHit);
    listen(attacking.CellAttacked, &SpreaderSystem::OnCellAttacked);
    listen(powerComboSystem.ComboStarted, &SpreaderSystem::OnComboStarted);
    listen(gameBoard.Pieces().PieceAdded, &SpreaderSystem::OnPieceAdded);
    listen(gameBoard.Input().MadeMove, &SpreaderSystem::OnMadeMove);
    listen(matchingSystem.WillClearCluster, &SpreaderSystem::OnWillClearCluster);
}

// ---------------------------------------------------------------- cells and pieces
const Cell* SpreaderSystem::EnabledCell(Coord at) const {
    // Gives null for a disabled cell. The helpers below accept that and do nothing, so most
    // callers needn't check.
    return gameBoard_.Cells().Get(at, CellsFilter::OnlyEnabledCells);
}

bool SpreaderSystem::HasSpreadInACell(const Cell* cell) const {
    const Piece* const piece = cell ? cell->GetPiece(BoardLayer::Bottom) : nullptr;
    // Compares addresses, so an equal copy of the definition wouldn't count as a tile. Without a
    // tile_ the answer is false.
    return piece && &piece->Definition() == tile_;
}

void SpreaderSystem::AddSpreadToCell(const Cell* cell) const {
    // Whatever already lies on the bottom layer stays, so laying a tile twice in one cell has no
    // further effect.
    if (cell && !cell->HasPieceInLayer(BoardLayer::Bottom))
        gameBoard_.Pieces().CreatePieceAt(tile_->id, cell->coord);
}

// If the attacker carries a payload, it leaves a tile in the cell. Otherwise, it picks up a payload
// if it's in a cell with a tile.
void SpreaderSystem::TransferBetweenAttackerAndCell(Piece& attacker, const Cell* cell) const {
    // One call never does both. An attacker that picks up its payload in this cell leaves its
    // first tile in the next one it attacks.
    if (attacker.States().HasState<SpreadPayload>())
        AddSpreadToCell(cell);
    else if (HasSpreadInACell(cell) && attacker.Cell() == cell)
        attacker.States().AddState<SpreadPayload>();
}

// ---------------------------------------------------------------- what spreads the tiles
void SpreaderSystem::OnWillClearCluster(const RecycledList<Coord>& coords) const {
    RecycledList<const Cell*> cells;
    for (const Coord at : coords) cells.push_back(EnabledCell(at));
    // One tile is enough: if a match of three touches a single tile, the other two cells get one
    // as well. The search ends before the first tile is laid, so new tiles can't influence it.
    if (std::ranges::any_of(cells, [this](auto* cell) { return HasSpreadInACell(cell); }))
        for (const Cell* const cell : cells) AddSpreadToCell(cell);
}

// The pieces have already been swapped, so a power piece in "from" has come from "to".
void SpreaderSystem::OnMadeMove(const SwapInputInfo& info) const {
    const Cell *const from = EnabledCell(info.from), *const to = EnabledCell(info.to);
    // Only the cell "from" is examined. A power piece that was swapped off a tile has it under
    // "from" only if it came to rest on one there.
    if (!info.SingleCellClick() && from && from->HasComponentInAnyLayer<Power>() &&
        HasSpreadInACell(from))
        AddSpreadToCell(to);
}

void SpreaderSystem::OnPieceAdded(Piece& piece) const {
    // A main piece that is added on top of a tile starts out with a payload. Pieces of other
    // layers, the tiles among them, are left out.
    if (piece.Definition().boardLayer == BoardLayer::Main)
        TransferBetweenAttackerAndCell(piece, piece.Cell());
}

// A tapped power piece picks up a payload if it's on a tile. Any other attack on a piece only
// spreads tiles if it destroys the piece, see OnPieceLethalHit.
void SpreaderSystem::OnCellAttacked(const CellAttackInfo& info) const {
    const Cell* const cell = EnabledCell(info.at);
    if (!cell) return;
    // If the cell holds no piece, the attacker itself lays or picks up. If it holds one, the
    // attacker is replaced below by the tapped piece or by null.
    Piece* attacker = info.attacker;
    if (Piece* const there = cell->GetPiece()) {
        const bool isTapped = info.hitType == HitType::Click &&
                              (there->Definition().hitFlags & HitType::Click) != HitType::None;
        attacker = isTapped ? there : nullptr;
    }
    if (attacker) TransferBetweenAttackerAndCell(*attacker, cell);
}

void SpreaderSystem::OnPieceLethalHit(const HitInfo& hit) const {
    Piece* const attacker = hit.attackInfo.attacker;
    const BoardLayer layer = hit.piece->Definition().boardLayer;
    // Among attachments only cages count. Destroying another kind spreads nothing.
    const bool lies =
        layer == BoardLayer::Main || (layer == BoardLayer::Attachments && hit.piece->Has<Cage>());
    if (!attacker || !lies || !hit.piece->GetState<HealthState>()) return;
    // Comes before the check below, so a payload picked up by this very hit is passed on at once.
    // The destroyed piece then carries it into attacks of its own.
    TransferBetweenAttackerAndCell(*attacker, EnabledCell(hit.attackInfo.at));
    if (attacker->States().HasState<SpreadPayload>()) hit.piece->States().AddState<SpreadPayload>();
}

// The moved piece may already have been removed, but swappedFrom still names its cell.
void SpreaderSystem::OnComboStarted(const ComboEventInfo& info) const {
    const ComboLogicInput& input = info.input;
    const Cell* const cells[] = {EnabledCell(input.swappedFrom), EnabledCell(input.origin)};
    // A tile under either of the two cells is enough, and both cells then get one.
    if (!HasSpreadInACell(cells[0]) && !HasSpreadInACell(cells[1])) return;
    // Only combos with a rocket state have heads to mark. For other logic the cast gives null and
    // this step is skipped.
    if (const auto* const logic = dynamic_cast<const IComboLogicWithRocketState*>(&info.logic))
        for (RocketHead* const head : logic->State()->heads)
            head->States().AddState<SpreadPayload>();
    for (const Cell* const cell : cells) AddSpreadToCell(cell);
    for (Piece* const piece : {input.pieceA, input.pieceB})
        piece->States().AddState<SpreadPayload>();
}
