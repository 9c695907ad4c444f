/*
 * Gives the names of power components, a runtime state and a target evaluator their classes, and
 * makes two of the systems of a board. The makers pass ownership to their caller.
 */
#include "Makers.h"

#include "ActivePowerPiecesSystem.h"
#include "AttackFormations.h"
#include "Bomb.h"
#include "CarpetAttackRule.h"
#include "Power.h"
#include "PowerPieceContainerState.h"
#include "Rocket.h"
#include "RocketBlockerTargetEvaluator.h"
#include "RocketHeadUtility.h"

void RegisterBoardPower() {
    PieceComponentRegistry::Add<Power>("Power");
    PieceComponentRegistry::Add<Bomb>("Bomb");
    PieceComponentRegistry::Add<Rocket>("Rocket");
    PieceComponentRegistry::Add<RocketBlocker>("RocketBlocker");
    PieceComponentRegistry::Add<SquareAttackFormation>("SquareAttackFormation");
    PieceComponentRegistry::Add<LineAttackFormation>("LineAttackFormation");
    PieceComponentRegistry::Add<NeighbourAttackFormation>("NeighbourAttackFormation");
    PieceComponentRegistry::Add<CarpetAttackRule>("CarpetAttackRule");

    Kinds<RuntimeState>::Add<PowerPieceContainerState>("PowerPieceContainerState");

    // The same name as the component above doesn't clash, because target evaluators are registered
    // separately.
    Kinds<TargetEvaluator>::Add<RocketBlockerTargetEvaluator>("RocketBlocker");
}

std::unique_ptr<ISystem> MakeRocketHeadUtility(BoardParts& parts) {
    return std::make_unique<RocketHeadUtility>(parts.board);
}

// This system needs nothing from the parts, but takes them so that its signature matches the other
// makers.
std::unique_ptr<ISystem> MakeActivePowerPiecesSystem(BoardParts&) {
    return std::make_unique<ActivePowerPiecesSystem>();
}
