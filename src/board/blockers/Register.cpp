/*
 * Enters the blocker components, their runtime states and the evaluator for seekers in their
 * registries under text names, and builds the two blocker systems. The retractable one needs only
 * the board's pieces, while the consecutive one also asks the board parts for two other systems.
 */
#include "Register.h"

#include "ConsecutiveBlocker.h"
#include "RetractableBlocker.h"
#include "RetractableBlockerGroups.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/power/ActivePowerPiecesSystem.h"

void RegisterBoardBlockers() {
    PieceComponentRegistry::Add<ConsecutiveBlocker>("ConsecutiveBlocker");
    PieceComponentRegistry::Add<RetractableBlocker>("RetractableBlocker");

    Kinds<RuntimeState>::Add<ConsecutiveBlockerState>("ConsecutiveBlockerState");
    Kinds<RuntimeState>::Add<RetractableBlockerState>("RbState");

    Kinds<TargetEvaluator>::Add<TargetEvaluatorConsecutiveBlocker>("ConsecutiveBlocker");
}

std::unique_ptr<ISystem> MakeRetractableBlockerSystem(BoardParts& parts) {
    return std::make_unique<RetractableBlockerSystem>(parts.board.Pieces());
}

std::unique_ptr<ISystem> MakeConsecutiveBlockerSystem(BoardParts& parts) {
    // The new system keeps references to both of these, so they have to outlive it.
    return std::make_unique<ConsecutiveBlockerSystem>(parts.board, parts.Get<IPowerComboSystem>(),
                                                      parts.Get<ActivePowerPiecesSystem>());
}
