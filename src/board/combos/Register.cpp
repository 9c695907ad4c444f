/*
 * Registers the settings of the combos under their names and makes the combo system for a board.
 */
#include "Register.h"

#include "BombComboSettings.h"
#include "MagicComboSettings.h"
#include "PowerComboSystem.h"
#include "board/systems/IStatsTrackingSystem.h"
#include "foundation/records/kinds.h"

void RegisterBoardCombos() {
    Kinds<SettingsBlock>::Add<BombComboSettings>("BombCombo");
    Kinds<SettingsBlock>::Add<MagicComboSettings>("MagicCombo");
    Kinds<SettingsBlock>::Add<MagicToMagicComboSettings>("MagicToMagicCombo");
}

// Without a stats system, a null pointer is passed on, and combos aren't counted.
std::unique_ptr<ISystem> MakePowerComboSystem(BoardParts& parts) {
    return std::make_unique<PowerComboSystem>(parts.board, parts.Find<IStatsTrackingSystem>());
}
