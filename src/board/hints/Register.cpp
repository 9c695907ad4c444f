/*
 * Registers the shuffle settings and builds both systems; the shuffle system receives the board's
 * HintSystem, whose failure event sets it off.
 */
#include "Register.h"

#include "HintSystem.h"
#include "ShuffleSettings.h"
#include "ShuffleSystem.h"

void RegisterBoardHints() { Kinds<SettingsBlock>::Add<ShuffleSettings>("Shuffle"); }

std::unique_ptr<ISystem> MakeHintSystem(BoardParts& parts) {
    return std::make_unique<HintSystem>(parts.board);
}

std::unique_ptr<ISystem> MakeShuffleSystem(BoardParts& parts) {
    return std::make_unique<ShuffleSystem>(parts.board, parts.Get<HintSystem>());
}
