/*
 * Clips pieces where they would show outside the visible board. Initialize adds a BehindSpawnMask
 * to the node of each piece that has a look, and OnPieceCreated does so for later ones. The
 * surround and the entry cells are rebuilt whenever the enabled cells change. On drawing, ApplyTo
 * tries the surround first, then a hole, then a portal, and uses the first that gives a visible
 * part.
 */
#include "VisualBoardSpawnMask.h"

#include "VisibleCells.h"
#include "board/elements/IPortalSystem.h"
#include "board/game/GameBoard.h"
#include "board/gravity/Gravity.h"
#include "board/gravity/PortalStates.h"
#include "board/level/Traits.h"
#include "board/spawning/ISpawnerSystem.h"
#include "board/view/board/InsideBoard.h"
#include "board/view/board/VisualPiece.h"
#include "foundation/collections/contains.h"

void VisualBoardSpawnMask::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    gameBoard_ = &gameBoard;
    visualBoard_ = &visualBoard;
    spawnerSystem_ = gameBoard.GetSystem<ISpawnerSystem>();
    portalSystem_ = gameBoard.GetSystem<IPortalSystem>();
    enabledCellsChanged_ =
        gameBoard.Cells().EnabledCellsChanged.Connect([this] { CellsOnEnabledCellsChanged(); });
    // Later builds follow the event. This one makes sure that OnPieceCreated has its entryCells_
    // from the start.
    CellsOnEnabledCellsChanged();
    for (const Piece& piece : gameBoard.Pieces().IteratePieces(CellsFilter::AllCells))
        if (VisualPiece* const look = visualBoard.GetVisualPiece(piece))
            look->Owner().Add<BehindSpawnMask>().SetMask(*this);
    pieceCreated_ = visualBoard.VisualPieceCreated.Connect(
        [this](Piece& piece, VisualPiece& look) { OnPieceCreated(piece, look); });
}

// If a new piece comes out of another visible cell of the board, it isn't hidden.
void VisualBoardSpawnMask::CellsOnEnabledCellsChanged() {
    const std::vector<Coord> occupants = GetVisibleCells(*gameBoard_);
    std::vector<Coord> maskPoints;
    entryCells_.clear();
    const auto isClosed = [this](Coord at) {  // in an inactive region or a locked area
        return gameBoard_->Cells().IsCellDisabled(gameBoard_->Cells().GetAll(at));
    };
    if (spawnerSystem_) {
        maskPoints = spawnerSystem_->BuildSpawnMaskPoints();
        const bool comeFromAbove = spawnerSystem_->SpawnDirection() == Coord::Down;
        // The entry cell is the one below the mask point. A point that is itself a visible, open
        // cell gives none, since a piece coming from there is already in view.
        for (const Coord point : maskPoints)
            if (comeFromAbove && (!Contains(occupants, point) || isClosed(point)))
                entryCells_.push_back(point + Coord::Down);
    }
    if (portalSystem_)
        for (const Cell& cell : gameBoard_->Cells().Iterate(CellsFilter::AllCells))
            if (portalSystem_->IsPortal(cell) && !Contains(maskPoints, cell.coord) &&
                (hasPortals_ = true))
                for (const Coord side : {Coord::Down, Coord::Up})
                    maskPoints.push_back(cell.coord + side);
    boardSurround_.Build(occupants, maskPoints);
    if (shade_) shade_->cells = entryCells_;
}

void VisualBoardSpawnMask::OnPieceCreated(const Piece& piece, VisualPiece& look) {
    look.Owner().Add<BehindSpawnMask>().SetMask(*this);
    // A piece that has no cell yet when its look is created can't count as entering.
    if (piece.Cell() && Contains(entryCells_, piece.Cell()->coord)) look.EnterFromAbove();
}

// If a piece is entering or leaving a portal, returns the part that is outside, relative to the
// piece.
static std::optional<Rect> FindPartOutsidePortal(const Node& look) {
    constexpr float farAway = 100, edge = 0.5f;
    const auto* const shown = look.Find<VisualPiece>();
    const Piece* const piece = shown ? &shown->GetPiece() : nullptr;
    const auto* const fall = piece ? piece->Busyness().Get<GravityBusyState>() : nullptr;
    if (!fall) return {};
    // While entering, only the part above the lower edge of the cell it came from shows. Coming
    // from row 5 with the look at y = 4.8, the rectangle starts at 5 - 0.5 - 4.8 = -0.3, so what
    // is lower than that is hidden.
    if (piece->States().HasState<PortalEntryState>())
        return Rect{-farAway, float(fall->comingFrom.y) - edge - look.position.y, 2 * farAway,
                    farAway};
    const Cell* const cell = piece->Cell();
    const auto* const portal = cell ? cell->Traits().Get<CellTraitPortal>() : nullptr;
    if (!portal || !piece->States().HasState<PortalExitState>()) return {};
    // While leaving, it's the reverse: only the part below the upper edge of the portal's cell
    // shows. In row 2 with the look at y = 2.4, the rectangle ends at 2 + 0.5 - 2.4 = 0.1.
    return Rect{-farAway, float(cell->coord.y) + edge - look.position.y - farAway, 2 * farAway,
                farAway};
}

// If a piece is falling across a hole in the board, returns the part that is outside the hole,
// relative to the piece.
static std::optional<Rect> FindPartOutsideHole(const Node& look) {
    constexpr float farAway = 100, edge = 0.5f;
    const auto* const shown = look.Find<VisualPiece>();
    const auto* const fall = shown ? shown->GetPiece().Busyness().Get<GravityBusyState>() : nullptr;
    // Only a straight fall of two rows or more passes over a cell in between.
    if (!fall || fall->comingFrom.x != fall->destination.x ||
        fall->comingFrom.y - fall->destination.y < 2)
        return {};
    // The hole reaches from the lower edge of the first cell to the upper edge of the last.
    // Falling from row 6 to row 3, high is 5.5 and low is 3.5. Above the middle, 4.5, the part
    // over 5.5 shows; from there on, the part under 3.5. The hole is at least one cell high, so a
    // piece of one cell never needs both parts at once.
    const float high = float(fall->comingFrom.y) - edge, low = float(fall->destination.y) + edge;
    const float y = look.position.y;
    return y > (high + low) / 2 ? Rect{-farAway, high - y, 2 * farAway, farAway}
                                : Rect{-farAway, low - y - farAway, 2 * farAway, farAway};
}

// Things that fly over the board are in front of the mask. Swapped pieces come forward too, but
// less.
void BehindSpawnMask::ApplyTo(DrawScope& scope) {
    constexpr float flying = -1;
    const Vector3 place = Owner().position;
    if (place.z < flying || !mask_ || !mask_->Running()) return;
    if (InsideBoard::ClipBelow(Owner(), mask_->Board(), scope)) return;
    if (const auto seen = mask_->BoardSurround().FindVisiblePart(Vector2(place)))
        scope.ClipBelow(*seen);
    else if (const auto outside = FindPartOutsideHole(Owner()))
        scope.ClipBelow(*outside);
    else if (const auto part =
                 mask_->HasPortals() ? FindPartOutsidePortal(Owner()) : std::optional<Rect>())
        scope.ClipBelow(*part);
}
