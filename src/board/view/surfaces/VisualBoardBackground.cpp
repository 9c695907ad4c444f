#include "VisualBoardBackground.h"

#include "board/game/GameBoard.h"
#include "engine/draw/picture.h"

void VisualBoardBackground::BackgroundChoice::Members(MemberList& m) {
    m("levelType", levelType);
    m("sheet", sheet);
}

void VisualBoardBackground::Members(MemberList& m) {
    m("tileMesh", tileMesh_);
    m("evenTile", evenTile_);
    m("oddTile", oddTile_);
    m("levelTypeBackgroundOverrides", levelTypeBackgroundOverrides_);
}

void VisualBoardBackground::Initialize(GameBoard& gameBoard, VisualBoard&) {
    for (const Cell& cell : gameBoard.Cells().Iterate(CellsFilter::AllCells))
        cells_.push_back(cell.coord);
    if (!tileMesh_) return;
    for (const BackgroundChoice& choice : levelTypeBackgroundOverrides_)
        if (choice.levelType == gameBoard.LevelType()) tileMesh_->sheet = choice.sheet;
    tileMesh_->Build(cells_);
}

void VisualBoardBackground::Draw(DrawList& list) {
    for (const Coord cell : cells_)
        if (const Picture* const tile = (cell.x + cell.y) % 2 ? oddTile_ : evenTile_)
            DrawPicture(list, *tile, {float(cell.x) - 0.5f, float(cell.y) - 0.5f, 1, 1});
}
