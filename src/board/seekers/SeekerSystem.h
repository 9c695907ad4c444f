// What all seekers of a board share.
#pragma once
#include "SeekerPropellerMovementRunner.h"
#include "board/systems/ISystem.h"

struct IRetractableBlockerGroups;

class SeekerSystem final : public ISystem {
public:
    SeekerSystem(IGameBoard& gameBoard, SeekersTargetEvaluationSystem& seekersTargetEvaluation);

    const ::SeekerSettings& SeekerSettings() const { return seekerSettings_; }
    const ::SeekerPropellerMovementRunner& SeekerPropellerMovementRunner() const { return runner_; }

    // If true, each seeker that goes off takes another one along. Stays on until the level is over.
    bool doubleSeekersEnabled = false;

    // Moves the seeker and, if there is one, the second one that takes off with it. Ends when both
    // have landed.
    Routine RunWithExtraSeeker(SeekerFlight flight, Coord from);

    // For a seeker that isn't part of a combo.
    std::shared_ptr<const ILiftOffTimeGetter> CreateLiftOffTimeGetter(
        std::shared_ptr<const SeekerPropellerMovementState> state, const Piece& piece) const;

    // True if there are retractable blockers, which need a moment between two hits.
    bool ShouldSlowDownDetonatedByMagicHits() const;

private:
    IGameBoard& gameBoard_;
    const ::SeekerSettings& seekerSettings_;
    const ::SeekerPropellerMovementRunner runner_;
    const IRetractableBlockerGroups* const retractableBlockers_;  // can be null
};
