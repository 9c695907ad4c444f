/*
 * Sends rocket heads along three neighbouring rows and three neighbouring columns, with the
 * combo's origin in the middle. Prepare collects the heads in one state object; Run removes both
 * pieces and passes that state on to be run, so it needs Prepare to have been called.
 */
#include "BombToRocket.h"

#include "ComboLogicFactories.h"
#include "board/model/Pieces.h"
#include "board/power/Rocket.h"
#include "board/power/RocketHeadUtility.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

// Heads may also start where there is no cell. They hit the cells in their line, if there are any.
void BombToRocket::Prepare(const ComboLogicInput& input) {
    input_ = input;
    // The rocket may be either of the two pieces, but one must have the component, because the
    // pointer is dereferenced below.
    const auto* rocket = input.pieceA->Definition().GetComponent<Rocket>();
    if (!rocket) rocket = input.pieceB->Definition().GetComponent<Rocket>();
    state_ = MakeRecycled<ActiveRocketState>(*rocket);
    Pieces& pieces = gameBoard_.Pieces();
    // Three lines in each direction with two heads per line make 12 heads.
    for (const int side : {-1, 0, 1})
        state_->AddTwoHeadsForLine(pieces, Coord::Left, input.origin + Coord::Up * side);
    for (const int side : {-1, 0, 1})
        state_->AddTwoHeadsForLine(pieces, Coord::Up, input.origin + Coord::Right * side);
}

Routine BombToRocket::Run() {
    constexpr float unitsPerSec = 20;
    for (Piece* const piece : {input_.pieceA, input_.pieceB}) gameBoard_.Pieces().Remove(*piece);
    co_yield gameBoard_.GetSystem<RocketHeadUtility>()->RunRocketHeads(state_, unitsPerSec);
}

ComboLogicFactory BombToRocketFactory(IGameBoard& board) {
    return [&board] { return std::make_unique<BombToRocket>(board); };
}
