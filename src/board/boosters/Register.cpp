/*
 * Registers the booster settings under the key "Boosters" and creates the system that runs
 * boosters on a board.
 */
#include "Register.h"

#include "BoosterSystem.h"
#include "board/matching/BoosterSettings.h"
#include "foundation/records/kinds.h"

void RegisterBoardBoosters() { Kinds<SettingsBlock>::Add<BoosterSettings>("Boosters"); }

std::unique_ptr<ISystem> MakeBoosterSystem(BoardParts& parts) {
    return std::make_unique<BoosterSystem>(parts.board);
}
