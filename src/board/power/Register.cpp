#include "Register.h"

#include "ActivePowerPiecesSystem.h"
#include "AttackFormations.h"
#include "Bomb.h"
#include "PowerPieceContainer.h"
#include "PowerPieceUtility.h"
#include "Rocket.h"
#include "RocketBlockerTargetEvaluator.h"
#include "RocketHeadUtility.h"
#include "board/attacks/IAttackSystem.h"
#include "board/spawning/IPiecesReplacer.h"

void RegisterBoardPower() {
    PieceComponentRegistry::Add<Bomb>("Bomb");
    PieceComponentRegistry::Add<Rocket>("Rocket");
    PieceComponentRegistry::Add<RocketBlocker>("RocketBlocker");
    PieceComponentRegistry::Add<SquareAttackFormation>("SquareAttackFormation");
    PieceComponentRegistry::Add<LineAttackFormation>("LineAttackFormation");
    PieceComponentRegistry::Add<NeighbourAttackFormation>("NeighbourAttackFormation");
    PieceComponentRegistry::Add<PowerPieceContainer>("PowerPieceContainer");

    Kinds<RuntimeState>::Add<PowerPieceContainerState>("PowerPieceContainerState");

    Kinds<TargetEvaluator>::Add<RocketBlockerTargetEvaluator>("RocketBlocker");
}

std::unique_ptr<ISystem> MakeRocketHeadUtility(BoardParts& parts) {
    return std::make_unique<RocketHeadUtility>(parts.board);
}

std::unique_ptr<ISystem> MakeActivePowerPiecesSystem(BoardParts&) {
    return std::make_unique<ActivePowerPiecesSystem>();
}

std::unique_ptr<ISystem> MakePowerPieceUtility(BoardParts& parts) {
    return std::make_unique<PowerPieceUtility>(parts.board, parts.Get<IAttackSystem>(),
                                               parts.Get<IPiecesReplacer>());
}

std::unique_ptr<ISystem> MakePowerPieceContainerSystem(BoardParts& parts) {
    return std::make_unique<PowerPieceContainerSystem>(parts.board);
}
