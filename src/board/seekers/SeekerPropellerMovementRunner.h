// Moves a seeker from its start to its target. All seekers use this.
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
    std::shared_ptr<PieceLocks> locks;  // will hold the target once it's final
    std::shared_ptr<const ILiftOffTimeGetter> liftOffTime;
    const Piece* payload = nullptr;  // what it carries, if anything
    // If true, uses linearAccelerationDistancePenalty on boards with retractable blockers.
    bool canUseLinearAnimation = false;
};

class SeekerPropellerMovementRunner {
public:
    SeekerPropellerMovementRunner(IGameBoard& gameBoard, const SeekerSettings& seekerSettings,
                                  SeekersTargetEvaluationSystem& seekersTargetEvaluation);

    // Doesn't remove the piece or clear its busy state.
    Routine Run(SeekerFlight flight) const;

private:
    class Flying;

    IGameBoard& gameBoard_;
    const SeekerSettings& seekerSettings_;
    SeekersTargetEvaluationSystem& seekersTargetEvaluation_;
};
