/*
 * Writes a line for whatever is still at work on the board: busy pieces, active power pieces, a
 * combo, claimed colours and busy systems. LevelRegionSystem opens its next region only if this
 * text is empty, so an extra line here also holds back regions.
 */
#include "Held.h"

#include "ScrollingSpawnBusyState.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/magic/MagicColorPickerSystem.h"
#include "board/model/Pieces.h"
#include "board/power/ActivePowerPiecesSystem.h"
#include "board/systems/IGameBoard.h"
#include "foundation/records/type_name.h"

static std::string NameAndCell(const Piece& piece) {
    const Cell* const cell = piece.Cell();
    return piece.Definition().id + " " + (cell ? cell->coord.ToString() : "in no cell");
}

// New pieces of a scrolling board only wait until they're visible, so they don't count.
static bool IsHeld(const Piece& piece) {
    return piece.IsBusy() && !piece.Busyness().Get<ScrollingSpawnBusyState>();
}

std::string ListHeldPieces(IGameBoard& board) {
    std::string lines;
    for (const Piece& piece : board.Pieces().IteratePieces(CellsFilter::AllCells))
        if (IsHeld(piece))
            lines += NameAndCell(piece) + ": " + piece.Busyness().GetBusyReason() + "\n";
    // A board may lack this system and the ones below; their part is then left out. A piece that
    // is both busy and active gets two lines.
    if (const auto* const active = board.GetSystem<ActivePowerPiecesSystem>())
        for (const Piece* const piece : active->ActivePowerPieces())
            lines += NameAndCell(*piece) + ": still at work\n";
    if (const auto* const combos = board.GetSystem<IPowerComboSystem>())
        if (combos->HasLogicRunning()) lines += "A combo is running\n";
    if (const auto* const picker = board.GetSystem<MagicColorPickerSystem>())
        if (const auto claimed = picker->TargetedColors().size(); claimed > 0)
            lines += "Magics claim " + std::to_string(claimed) + " colours\n";
    // typeid of the object gives its real class, so the line names the system and not the
    // interface.
    for (const auto* const system : board.FindSystemsImplementing<IWorkingSystem>())
        if (system->IsBusy()) lines += ShortNameOf(typeid(*system)) + " is at work\n";
    return lines;
}
