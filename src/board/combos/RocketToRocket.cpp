/*
 * Replaces two rockets with four heads that start from the origin. Prepare fills the shared state,
 * so it can be read through State before Run removes the rockets and passes it to
 * RocketHeadUtility.
 */
#include "RocketToRocket.h"

#include "ComboLogicFactories.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/Pieces.h"
#include "board/power/Rocket.h"
#include "board/power/RocketHeadUtility.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

void RocketToRocket::Prepare(const ComboLogicInput& input) {
    input_ = input;
    const auto& rocket = *input.pieceA->Definition().GetComponent<Rocket>();
    state_ = MakeRecycled<ActiveRocketState>(rocket);
    // Each direction stands for a whole line, so two calls with two heads each make four,
    // whichever way the rockets themselves point.
    for (const Coord dir : {Coord::Left, Coord::Up})
        state_->AddTwoHeadsForLine(gameBoard_.Pieces(), dir, input.origin);
    for (Piece* const piece : {input.pieceA, input.pieceB}) piece->Busyness().Set(state_);
}

Routine RocketToRocket::Run() {
    constexpr float unitsPerSec = 20;         // regardless of the rockets' own speed
    constexpr float gravityBlockTime = 0.3f;  // seconds
    for (Piece* const piece : {input_.pieceA, input_.pieceB}) {
        gameBoard_.Pieces().CollectForGoal(*piece);
        gameBoard_.Pieces().Remove(*piece);
    }
    // Both cells have just lost their rockets. A board without gravity has nothing to block.
    if (auto* const gravity = gameBoard_.GetSystem<IGravitySystem>())
        for (const Coord at : {input_.swappedFrom, input_.origin})
            gravity->BlockCellForSeconds(at, gravityBlockTime);
    co_yield gameBoard_.GetSystem<RocketHeadUtility>()->RunRocketHeads(state_, unitsPerSec);
}

ComboLogicFactory RocketToRocketFactory(IGameBoard& board) {
    return [&board] { return std::make_unique<RocketToRocket>(board); };
}
