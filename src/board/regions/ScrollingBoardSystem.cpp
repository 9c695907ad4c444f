/*
 * Turns elapsed time into steps of one cell for the pieces on the board. Start adds the hidden
 * row, sorts the cells and spawns the first pieces, for which LoadLevelData must have set the
 * direction. After that, Tick advances a timer, and each time it passes 1, a step checks the far
 * edge, moves the pieces and spawns new ones behind them. If a piece is too close to the edge, the
 * step is dropped and scrolling stays blocked until the board becomes unstable again.
 */
#include "ScrollingBoardSystem.h"

#include "ScrollingBoardSpawnSystem.h"
#include "ScrollingLevelAttempt.h"
#include "ScrollingSpawnBusyState.h"
#include "board/gravity/Gravity.h"
#include "board/level/LevelData.h"
#include "board/model/Pieces.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IBoardStability.h"
#include "board/systems/IGameBoard.h"
#include "board/systems/IGameboardPausing.h"

#include <algorithm>
#include <tuple>

static constexpr int spawnBufferSize = 1;               // rows, or columns
static constexpr float unlockSpawnedPieceRatio = 0.3f;  // share of a new row that must be visible

ScrollingBoardSystem::ScrollingBoardSystem(IGameBoard& gameBoard)
    : gameBoard_(gameBoard), cells_(gameBoard.Cells()) {
    IGameboardPausing& pausing = gameBoard.GameboardPausing();
    connections_.push_back(pausing.Paused.Connect([this] { isPaused_ = true; }));
    connections_.push_back(pausing.Unpaused.Connect([this] { isPaused_ = false; }));
}

void ScrollingBoardSystem::LoadLevelData(const LevelData& levelData) {
    featureData_ = levelData.GetData<ScrollingLevelFeatureData>();
    scrollingSpeed_ = featureData_->minSpeed;
    scrollDirection_ = featureData_->DirectionCoord();
}

std::unique_ptr<ILevelAttempt> ScrollingBoardSystem::MakeAttempt() {
    return std::make_unique<ScrollingLevelAttempt>(gameBoard_, *this);
}

void ScrollingBoardSystem::Members(MemberList& m) {
    m("timer", scrollTimer_);
    m("speed", scrollingSpeed_);
    m("blocked", scrollingBlocked_);
}

// ---------------------------------------------------------------- the start
void ScrollingBoardSystem::Start() {
    gameBoard_.GetSystem<IGoalsTracker>()->RegisterExternalGoalTracker(*this);
    spawnSystem_ = gameBoard_.GetSystem<ScrollingBoardSpawnSystem>();
    // Connected before the first TriggerSpawn, so that the first pieces are recorded as well.
    // Pieces from other sources land in the list too, and ReleaseSpawnedPieces sorts them out.
    connections_.push_back(gameBoard_.Pieces().PieceAdded.Connect(
        [this](Piece& piece) { newSpawnedPieces_.push_back(&piece); }));
    connections_.push_back(gameBoard_.Stability()->BoardBecameUnstable.Connect([this] {
        stateDirty_ = true;
        scrollingBlocked_ = false;
    }));
    // MovePieces walks this list, so it must be filled before the move. The second sort takes in
    // the cells that AddHiddenRow creates.
    SortCells();
    AddHiddenRow();
    // When the board scrolls to the left, the hidden column is already behind the pieces.
    if (Direction() != ScrollingDirection::Left) MovePieces();
    SortCells();
    cells_.InvokeEnabledCellsChanged();
    TriggerSpawn();
    UpdateState();
    SetupZones();
}

// Also fills the gaps in the level.
void ScrollingBoardSystem::AddHiddenRow() {
    originalBoardSize_ = {cells_.Columns(), cells_.Rows()};
    const int columns = Direction() == ScrollingDirection::Left ? spawnBufferSize : 0;
    const int rows = Direction() == ScrollingDirection::Up ? spawnBufferSize : 0;
    // A level of 9 by 10 cells becomes 9 by 11 if it scrolls up and 10 by 10 if it scrolls left,
    // but keeps its size if it scrolls right.
    cells_.Resize(originalBoardSize_.x + columns, originalBoardSize_.y + rows);
    for (const Coord at : cells_.IterateLocations(CellsFilter::OnlyEnabledCells))
        if (!cells_.GetAll(at)) cells_.CreateCell(at);
}

void ScrollingBoardSystem::SortCells() {
    sortedCells_.clear();
    for (Cell& cell : cells_.Iterate(CellsFilter::AllCells)) sortedCells_.push_back(&cell);
    // The smallest key comes first. Scrolling up, row 9 gets -9 and so precedes row 8 with -8. The
    // second value fixes the order within a row or column.
    std::ranges::stable_sort(sortedCells_, {}, [this](const Cell* cell) {
        const auto [x, y] = cell->coord;
        switch (Direction()) {
            case ScrollingDirection::Up: return std::tuple(-y, x);
            case ScrollingDirection::Left: return std::tuple(x, -y);
            case ScrollingDirection::Right: return std::tuple(-x, -y);
        }
        return std::tuple(0, 0);
    });
}

void ScrollingBoardSystem::SetupZones() {
    const int columns = cells_.Columns(), rows = cells_.Rows();
    const int size = featureData_->clearGoalSize;
    const auto [width, height] = originalBoardSize_;
    switch (Direction()) {
        case ScrollingDirection::Up:
            // Upper bounds are one past the last cell. With a size of 3, this covers rows 1 to 3
            // and leaves out hidden row 0, while the sideways zones below include their hidden
            // column.
            winZone_ = {.top = size + 1, .bottom = 1, .left = 0, .right = width};
            failZone_ = {.top = rows, .bottom = rows - 1, .left = 0, .right = width};
            break;
        case ScrollingDirection::Left:
            winZone_ = {.top = rows, .bottom = 0, .left = width - size, .right = columns};
            failZone_ = {.top = rows, .bottom = 0, .left = 0, .right = 1};
            break;
        case ScrollingDirection::Right:
            winZone_ = {.top = rows, .bottom = 0, .left = 0, .right = size + 1};
            failZone_ = {.top = rows, .bottom = 0, .left = columns - 1, .right = columns};
            break;
    }
}

// ---------------------------------------------------------------- scrolling
void ScrollingBoardSystem::Tick() {
    // Reset before the early return, or IsBusy would stay true after scrolling is switched off.
    hasScrolled_ = false;
    if (!ScrollingEnabled()) return;
    if (std::exchange(stateDirty_, false)) UpdateState();
    if (!scrollingBlocked_) Scroll();
    // Also runs while blocked. The timer is then held at 1, so the newest pieces are released and
    // can help to save the game.
    ReleaseSpawnedPieces();
}

void ScrollingBoardSystem::Scroll() {
    const float deltaTime = BoardTime::DeltaTime();
    scrollTimer_ += scrollingSpeed_ * deltaTime;
    scrollingSpeed_ =
        std::min(scrollingSpeed_ + featureData_->acceleration * deltaTime, featureData_->maxSpeed);
    // A long frame can take several steps: a timer of 2.3 moves the pieces twice and leaves 0.3.
    while (scrollTimer_ > 1) {
        // Matches and blasts rely on cells, so the pieces don't move on until these are done.
        if (gameBoard_.IsLogicRunning()) {
            // Drops the surplus, so that a long wait doesn't end in several steps at once.
            scrollTimer_ = 1;
            return;
        }
        scrollTimer_ -= 1;
        ScrollOneCell();
    }
}

void ScrollingBoardSystem::ScrollOneCell() {
    if (UpdateState()) {
        // Ends the loop in Scroll, since 1 isn't greater than 1, and leaves VisualOffset at a full
        // cell.
        scrollTimer_ = 1;
        scrollingBlocked_ = true;
        return;
    }
    MovePieces();
    ++steps_;
    hasScrolled_ = true;
    // Spawning comes after the move, because only cells without a piece are filled and the move is
    // what empties the hidden row.
    TriggerSpawn();
}

// True if a piece is in one of the last two rows before the far edge.
bool ScrollingBoardSystem::UpdateState() {
    highestPieceHeight_ = 0;
    bool isNearEdge = false;
    for (const Cell* const cell : sortedCells_) {
        if (!cell->HasPieceInMainLayer()) continue;
        highestPieceHeight_ = std::max(highestPieceHeight_, GetScrollHeight(cell->coord));
        // With rows 0 to 10, a piece in row 9 looks for row 11 and finds no cell, while one in row
        // 8 still finds row 10. The loop doesn't stop at a hit, as the height needs all pieces.
        isNearEdge |= !cells_.GetAll(cell->coord + scrollDirection_ * 2);
    }
    return isNearEdge;
}

void ScrollingBoardSystem::MovePieces() {
    // A piece can cover several cells, so it only moves from the one it names as its own. It lands
    // in a cell that the loop has already passed and isn't moved twice.
    for (const Cell* const cell : sortedCells_)
        if (Piece* const piece = cell->GetPiece(); piece && piece->Cell() == cell)
            MovePiece(*piece);
}

void ScrollingBoardSystem::MovePiece(Piece& piece) const {
    Cell* const next = cells_.FindNextCell(*piece.Cell(), scrollDirection_, CellsFilter::AllCells);
    if (!next || !HasRoomAt(piece, next->coord)) return;
    if (auto* const fall = piece.Busyness().Get<GravityBusyState>()) {  // its fall moves too
        // Both ends shift by the same step, so the length of the fall stays the same: from row 7
        // to 4 becomes from 8 to 5.
        fall->comingFrom = fall->comingFrom + scrollDirection_;
        fall->destination = fall->destination + scrollDirection_;
    }
    piece.SetCell(next);
}

bool ScrollingBoardSystem::HasRoomAt(const Piece& piece, Coord at) const {
    // The piece's own cells count as free, because a piece two cells long overlaps its old place
    // after one step. A missing cell means no room.
    return std::ranges::all_of(piece.CellOccupancy()->IterateCoords(), [&](Coord offset) {
        const Cell* const cell = cells_.GetAll(at + offset);
        return cell && (!cell->HasPieceInMainLayer() || cell->GetPiece() == &piece);
    });
}

// ---------------------------------------------------------------- new rows
// New pieces only come in during this call: at the start and after each step.
void ScrollingBoardSystem::TriggerSpawn() {
    spawnSystem_->SetSpawningDisabled(false);
    spawnSystem_->Tick();
    spawnSystem_->SetSpawningDisabled(true);
}

void ScrollingBoardSystem::ReleaseSpawnedPieces() {
    if (scrollTimer_ < unlockSpawnedPieceRatio) return;
    for (; !newSpawnedPieces_.empty(); newSpawnedPieces_.pop_back()) {
        Piece& piece = *newSpawnedPieces_.back();
        // Pieces that have left the board or were never marked are dropped from the list without a
        // release.
        if (!piece.Cell() || !piece.Busyness().Get<ScrollingSpawnBusyState>()) continue;
        piece.Busyness().Clear<ScrollingSpawnBusyState>();
        piece.SetCell(piece.Cell());  // lets matching, which has ignored it so far, look again
    }
}

// ---------------------------------------------------------------- progress
int ScrollingBoardSystem::GetScrollHeight(Coord at) const {
    switch (Direction()) {
        case ScrollingDirection::Up: return at.y;
        // With 9 columns, the hidden column 9 gives 0, column 8 gives 1 and column 0 gives 9, so
        // heights start at the hidden edge in each direction.
        case ScrollingDirection::Left: return originalBoardSize_.x - at.x;
        case ScrollingDirection::Right: return at.x;
    }
    return 0;
}

float ScrollingBoardSystem::GetNormalizedDistanceFromFailZone() const {
    const int size =
        Direction() == ScrollingDirection::Up ? originalBoardSize_.y : originalBoardSize_.x;
    return 1 - std::clamp(float(highestPieceHeight_) / float(size), 0.f, 1.f);
}

bool ScrollingBoardSystem::HasClearedEnoughToWin() const {
    constexpr float tolerance = 0.4f;
    // Levels that aren't won by clearing pass at once. Otherwise, with a goal size of 3 and the
    // highest piece at 3, a timer of 0.3 gives 2.9 and passes, while 0.5 gives 3.1 and doesn't.
    return !CanWinByClearing() || scrollTimer_ + float(highestPieceHeight_) - tolerance <=
                                      float(featureData_->clearGoalSize);
}

bool ScrollingBoardSystem::IsLocationVisible(Coord at) const {
    switch (Direction()) {
        case ScrollingDirection::Up: return at.y > 0;
        case ScrollingDirection::Left: return at.x < originalBoardSize_.x;
        case ScrollingDirection::Right: return at.x > 0;
    }
    return false;
}

Vector2 ScrollingBoardSystem::ScrollAreaCentre() const {
    return GetBoardCentre(cells_) + Vector2(scrollDirection_) * (spawnBufferSize * 0.5f);
}
