/*
 * Registers the components, states and settings of matching under fixed names, and creates its
 * three systems for a board. RegisterBoardMatching fills shared registries, while each Make
 * function builds a new system from the parts it is given.
 */
#include "Register.h"

#include "BoardInput.h"
#include "FormationSettings.h"
#include "Matchable.h"
#include "MatchingSystem.h"
#include "MovesTracker.h"
#include "RandomColorGroupState.h"
#include "RandomMatchColorsAssignmentSystem.h"
#include "board/systems/IStatsTrackingSystem.h"

void RegisterBoardMatching() {
    // The names are written out, so renaming a class doesn't change the name it is registered
    // under.
    PieceComponentRegistry::Add<Colorable>("Colorable");
    PieceComponentRegistry::Add<Matchable>("Matchable");
    PieceComponentRegistry::Add<MatchBlocker>("MatchBlocker");
    PieceComponentRegistry::Add<TakeOthersColourOnSwap>("TakeOthersColourOnSwap");
    PieceComponentRegistry::Add<HitByColour>("HitByColour");
    PieceComponentRegistry::Add<TapInputPassesThroughPiece>("TapInputPassesThroughPiece");

    Kinds<RuntimeState>::Add<MatchableState>("MatchableState");
    Kinds<RuntimeState>::Add<RandomColorGroupState>("RandomColorGroupState");

    // This name differs from that of the class.
    Kinds<SettingsBlock>::Add<FormationSettings>("Formations");
}

std::unique_ptr<ISystem> MakeMovesTracker(BoardParts& parts) {
    return std::make_unique<MovesTracker>(parts.board);
}

std::unique_ptr<ISystem> MakeMatchingSystem(BoardParts& parts) {
    // MatchingSystem accepts null for the statistics and then records none.
    return std::make_unique<MatchingSystem>(parts.board, parts.Find<IStatsTrackingSystem>());
}

std::unique_ptr<ISystem> MakeRandomMatchColorsAssignmentSystem(BoardParts& parts) {
    return std::make_unique<RandomMatchColorsAssignmentSystem>(parts.board);
}
