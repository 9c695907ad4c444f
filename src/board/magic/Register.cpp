#include "Register.h"

#include "Magic.h"
#include "MagicColorPickerSystem.h"
#include "MagicSystem.h"
#include "board/systems/IGameBoard.h"

void RegisterBoardMagic() { PieceComponentRegistry::Add<Magic>("Magic"); }

std::unique_ptr<ISystem> MakeMagicSystem(BoardParts&) { return std::make_unique<MagicSystem>(); }

std::unique_ptr<ISystem> MakeMagicColorPickerSystem(BoardParts& parts) {
    return std::make_unique<MagicColorPickerSystem>(parts.board.Pieces());
}
