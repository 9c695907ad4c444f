/*
 * Picks the surface's sheet by level type, then gives the same list of visible cells to the tiles
 * and to the mesh, once, on initialization.
 */
#include "VisualBoardBackground.h"

#include "VisibleCells.h"
#include "board/game/GameBoard.h"
#include "engine/draw/picture.h"

void VisualBoardBackground::BackgroundChoice::Members(MemberList& m) {
    m("levelType", levelType);
    m("sheet", sheet);
}

void VisualBoardBackground::Members(MemberList& m) {
    m("tileMesh", tileMesh_);
    m("tiles", tiles_);
    m("levelTypeBackgroundOverrides", levelTypeBackgroundOverrides_);
}

void VisualBoardBackground::Initialize(GameBoard& gameBoard, VisualBoard&) {
    // Without a match, the mesh keeps the sheet it already has.
    for (const BackgroundChoice& choice : levelTypeBackgroundOverrides_)
        if (choice.levelType == gameBoard.LevelType()) tileMesh_->sheet = choice.sheet;
    tiles_->cells = GetVisibleCells(gameBoard);
    tileMesh_->Build(tiles_->cells);
}
