#include "Held.h"

#include "PictureSigns.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/magic/MagicColorPickerSystem.h"
#include "board/model/IGameBoard.h"
#include "board/model/Pieces.h"
#include "board/power/ActivePowerPiecesSystem.h"
#include "board/spawning/ISpawnerSystem.h"

static std::string NameAndPlace(const Piece& piece) {
    const Cell* const cell = piece.Cell();
    return piece.Definition().id + " " + (cell ? cell->coord.ToString() : "on no cell");
}

std::string Held(IGameBoard& board) {
    std::string lines;
    for (const Piece& piece : board.Pieces().IteratePieces(CellsFilter::AllCells))
        if (piece.IsBusy())
            lines += NameAndPlace(piece) + ": " + piece.Busyness().GetBusyReason() + "\n";
    if (const auto* const active = board.GetSystem<ActivePowerPiecesSystem>())
        for (const Piece* const piece : active->ActivePowerPieces())
            lines += NameAndPlace(*piece) + ": still at work\n";
    if (const auto* const combos = board.GetSystem<IPowerComboSystem>())
        if (combos->HasLogicRunning()) lines += "A combo runs\n";
    if (const auto* const picker = board.GetSystem<MagicColorPickerSystem>())
        for (const MatchColors color : picker->TargetedColors())
            lines += "A magic claims " + PictureSigns::ColourLetters(color) + "\n";
    return lines;
}
