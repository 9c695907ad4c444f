/*
 * Puts a label on each cell of the board and refreshes it by polling. Show copies the template
 * once per cell under a common root node and hands each copy its cell through Setup. From then on
 * each copy reads the piece, its colour and the gravity state in its own OnUpdate.
 */
#include "VisualCellDebuggers.h"

#include "board/game/GameBoard.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/ColorableState.h"
#include "board/view/board/AddCopyOfTemplate.h"
#include "engine/canvas/text.h"
#include "foundation/records/type_name.h"

// ---------------------------------------------------------------- one cell
void VisualCellDebugger::Members(MemberList& m) {
    m("emptyCellIndicator", emptyCellIndicator_);
    m("gravityBlocked", gravityBlocked_);
    m("pieceName", pieceName_);
    m("colorName", colorName_);
}

void VisualCellDebugger::Setup(const GameBoard& gameBoard, const Cell& cell) {
    cell_ = &cell;
    gravitySystem_ = gameBoard.GetSystem<IGravitySystem>();
}

void VisualCellDebugger::OnUpdate() {
    // A copy exists before Setup gives it a cell.
    if (!cell_) return;
    constexpr std::size_t longestName = 8;
    const Piece* const piece = cell_->GetPiece();
    emptyCellIndicator_->SetActive(!piece);
    gravityBlocked_->SetActive(gravitySystem_ && gravitySystem_->IsCellGravityBlocked(cell_));
    pieceName_->Set(piece ? piece->Definition().ReadableName().substr(0, longestName) : "");
    // Only pieces with this id get a colour label; for others the text is emptied.
    const bool isPlain = piece && piece->Definition().id == "n";
    const auto* const colours = isPlain ? piece->GetState<ColorableState>() : nullptr;
    colorName_->Set(colours ? std::string(NameOfChoice(colours->Colors())) : "");
}

// ---------------------------------------------------------------- all of them
void VisualCellDebuggers::Show(bool visible) {
    // Old labels go first, so a second Show(true) replaces them instead of adding another set.
    if (root_) root_->Destroy();
    if (!visible) return;
    Node& all = Owner().AddChild("Debuggers");
    root_ = all;
    for (const Cell& cell : gameBoard_->Cells().Iterate(CellsFilter::AllCells)) {
        auto* const debugger = AddCopyOfTemplate<VisualCellDebugger>(debugger_, all);
        if (!debugger) return;
        debugger->Owner().position = {float(cell.coord.x), float(cell.coord.y), -40};
        debugger->Setup(*gameBoard_, cell);
    }
    // Done after the loop, so that it reaches the copies just added.
    all.SetLayerRecursively(Owner().layer);
}
