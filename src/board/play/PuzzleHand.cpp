/*
 * Plays puzzles by moving the finger of the puzzle system. Turn and Pull find the puzzle and check
 * it during the call, then return a routine that makes the gesture over several ticks. The routine
 * waits for the water, presses, and releases even if it's ended early. It keeps plain pointers to
 * the system and the puzzle, so both must outlive it.
 */
#include "PuzzleHand.h"

#include "board/game/GameBoard.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/puzzles/PullThePinPhysicsPuzzle.h"
#include "board/puzzles/RotatingPhysicsPuzzle.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <cmath>

namespace {
// Null if the board has no puzzle system, the cell has no puzzle, or the puzzle is of another
// kind. Asking to turn a puzzle with pins thus reports that there is no drum.
template <class Puzzle> Puzzle* FindPuzzle(const GameBoard& board, Coord at) {
    const auto* const puzzles = board.GetSystem<PhysicsPuzzleSystem>();
    return puzzles ? dynamic_cast<Puzzle*>(puzzles->TryFindPuzzle(at)) : nullptr;
}

// A puzzle doesn't react until its water has arrived.
Routine WaitUntilReady(const GameBoardPhysicsPuzzle* puzzle) {
    while (puzzle->IsPreparing()) co_yield NextStep;
}

Routine RotateDrum(PhysicsPuzzleSystem* puzzles, RotatingPhysicsPuzzle* drum, float degrees) {
    constexpr float degreesPerTick = 6, degreesPerRadian = 57.29578f;
    co_yield WaitUntilReady(drum);
    // Without this, a routine that is stopped halfway would leave the finger pressed.
    co_yield OnExit([puzzles] { puzzles->finger.Set({}); });
    // The finger's path is the drum's angle divided by the modifier. If that were 2, a turn by 90
    // degrees would need 45 degrees of the finger, in 8 ticks of 5.625 degrees.
    const float whole = degrees / RotatingPhysicsPuzzle::rotationSpeedModifier;
    // Rounding up keeps a step within degreesPerTick. At least one tick is needed, since the angle
    // below is divided by this number, which would be 0 for a turn by 0 degrees.
    const int ticks = std::max(int(std::ceil(std::abs(whole) / degreesPerTick)), 1);
    // Includes both ends: tick 0 presses at the starting point, directly along the y axis from the
    // centre, and the last one reaches the whole angle.
    for (int tick = 0; tick <= ticks; ++tick) {
        const float angle = whole * float(tick) / float(ticks) / degreesPerRadian;
        puzzles->finger.Set(drum->Centre() + Vector2{-sinf(angle), cosf(angle)});
        co_yield NextStep;
    }
    puzzles->finger.Set({});
    co_yield NextStep;  // the drum reaches its final angle
}

// The pin counts from 0 here. Pressing and releasing are separate steps, so that a tick sees the
// finger down before it's lifted.
Routine PressAndReleasePin(PhysicsPuzzleSystem* puzzles, const PullThePinPhysicsPuzzle* puzzle,
                           int pin) {
    co_yield WaitUntilReady(puzzle);
    co_yield OnExit([puzzles] { puzzles->finger.Set({}); });
    puzzles->finger.Set(puzzle->Pins()[std::size_t(pin)].Position());
    co_yield NextStep;
    puzzles->finger.Set({});
    co_yield NextStep;
}

std::string FindTouchProblem(const GameBoard& board, const GameBoardPhysicsPuzzle& puzzle) {
    if (puzzle.GetPiece().GetState<PhysicsPuzzleState>()->puzzleComplete)
        return "this puzzle is already solved";
    return const_cast<GameBoard&>(board).Input().IsBoardInteractable()
               ? ""
               : "the board takes no input at the moment";
}
}  // namespace

std::expected<Routine, std::string> PuzzleHand::Turn(GameBoard& board, Coord at, float degrees) {
    auto* const drum = FindPuzzle<RotatingPhysicsPuzzle>(board, at);
    if (!drum) return std::unexpected(Format("there is no drum at {0} {1}", at.x, at.y));
    if (const std::string reason = FindTouchProblem(board, *drum); !reason.empty())
        return std::unexpected(reason);
    return RotateDrum(board.GetSystem<PhysicsPuzzleSystem>(), drum, degrees);
}

std::expected<Routine, std::string> PuzzleHand::Pull(GameBoard& board, Coord at, int pin) {
    const auto* const puzzle = FindPuzzle<PullThePinPhysicsPuzzle>(board, at);
    if (!puzzle) return std::unexpected(Format("there are no pins at {0} {1}", at.x, at.y));
    // The range must be checked first, as it protects the index. With 3 pins, 1 to 3 are accepted
    // and become 0 to 2.
    if (pin < 1 || pin > int(puzzle->Pins().size()) ||
        puzzle->Pins()[std::size_t(pin - 1)].IsPulled())
        return std::unexpected(Format("there is no pin {0} to pull at {1} {2}", pin, at.x, at.y));
    if (const std::string reason = FindTouchProblem(board, *puzzle); !reason.empty())
        return std::unexpected(reason);
    return PressAndReleasePin(board.GetSystem<PhysicsPuzzleSystem>(), puzzle, pin - 1);
}
