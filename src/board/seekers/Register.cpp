/*
 * Registers the two piece components and the settings block of seekers by name, and creates the
 * seeker system of a board from the board's parts.
 */
#include "Register.h"

#include "CarpetAttackRule.h"
#include "Seeker.h"
#include "SeekerSettings.h"
#include "SeekerSystem.h"
#include "board/targets/SeekersTargetEvaluationSystem.h"

void RegisterBoardSeekers() {
    PieceComponentRegistry::Add<Seeker>("Seeker");
    PieceComponentRegistry::Add<CarpetAttackRule>("CarpetAttackRule");

    Kinds<SettingsBlock>::Add<SeekerSettings>("Seekers");
}

std::unique_ptr<ISystem> MakeSeekerSystem(BoardParts& parts) {
    return std::make_unique<SeekerSystem>(parts.board, parts.Get<SeekersTargetEvaluationSystem>());
}
