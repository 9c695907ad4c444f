#include "Makers.h"

#include "Matchable.h"
#include "MovesTracker.h"
#include "RandomColorGroupState.h"

void RegisterBoardMatching() {
    PieceComponentRegistry::Add<Colorable>("Colorable");
    PieceComponentRegistry::Add<Matchable>("Matchable");
    PieceComponentRegistry::Add<MatchBlocker>("MatchBlocker");
    PieceComponentRegistry::Add<TakeOthersColourOnSwap>("TakeOthersColourOnSwap");
    PieceComponentRegistry::Add<HitByColour>("HitByColour");

    Kinds<RuntimeState>::Add<MatchableState>("MatchableState");
    Kinds<RuntimeState>::Add<RandomColorGroupState>("RandomColorGroupState");
}

std::unique_ptr<ISystem> MakeMovesTracker(BoardParts&) { return std::make_unique<MovesTracker>(); }
