// Flies a seeker from where it has taken off to its target. All seekers fly like this.
#pragma once
#include "SeekerPropellerMovementState.h"
#include "board/model/PieceLocks.h"

#include <functional>

class IGameBoard;
class Routine;
class SeekersTargetEvaluationSystem;
struct SeekerSettings;

// Called once, where the seeker lands.
using SeekerAttack = std::function<void(Coord at, Piece& seeker, PieceLocks& locks)>;

struct SeekerFlight {
    Piece* piece;
    std::shared_ptr<SeekerPropellerMovementState> state;  // the piece is busy with it
    SeekerAttack onAttack;
    std::shared_ptr<PieceLocks> locks;  // will hold the target, once that is final
    std::shared_ptr<const ILiftOffTimeGetter> liftOffTime;
    const Piece* payload = nullptr;      // what it carries, if anything
    bool canUseLinearAnimation = false;  // another first speed beside retractable blockers
};

class SeekerPropellerMovementRunner {
public:
    SeekerPropellerMovementRunner(IGameBoard& gameBoard, const SeekerSettings& seekerSettings,
                                  SeekersTargetEvaluationSystem& seekersTargetEvaluation);

    // The piece keeps its busy state, and stays on the board.
    Routine Run(SeekerFlight flight) const;

private:
    class Flying;

    IGameBoard& gameBoard_;
    const SeekerSettings& seekerSettings_;
    SeekersTargetEvaluationSystem& seekersTargetEvaluation_;
};
