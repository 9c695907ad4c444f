/*
 * Registers the components, states and settings of matching under string names, and creates two of
 * its systems for a board.
 */
#include "Makers.h"

#include "FormationSettings.h"
#include "Matchable.h"
#include "MovesTracker.h"
#include "RandomColorGroupState.h"
#include "RandomMatchColorsAssignmentSystem.h"

void RegisterBoardMatching() {
    PieceComponentRegistry::Add<Colorable>("Colorable");
    PieceComponentRegistry::Add<Matchable>("Matchable");
    PieceComponentRegistry::Add<MatchBlocker>("MatchBlocker");
    PieceComponentRegistry::Add<TakeOthersColourOnSwap>("TakeOthersColourOnSwap");
    PieceComponentRegistry::Add<HitByColour>("HitByColour");

    Kinds<RuntimeState>::Add<MatchableState>("MatchableState");
    Kinds<RuntimeState>::Add<RandomColorGroupState>("RandomColorGroupState");

    // The name differs from that of the class, so look for this block under the registered one.
    Kinds<SettingsBlock>::Add<FormationSettings>("Formations");
}

// Ignores the parts, but takes them to have the same signature as the other makers.
std::unique_ptr<ISystem> MakeMovesTracker(BoardParts&) { return std::make_unique<MovesTracker>(); }

std::unique_ptr<ISystem> MakeRandomMatchColorsAssignmentSystem(BoardParts& parts) {
    return std::make_unique<RandomMatchColorsAssignmentSystem>(parts.board);
}
