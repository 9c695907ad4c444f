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

    // Each seeker that is fired takes another one along, until the level is over.
    bool doubleSeekersEnabled = false;

    // Flies it, and the one that it takes along from there. Ends when all have landed.
    Routine RunWithExtraSeeker(SeekerFlight flight, Coord from);

    // For a seeker that goes off by itself.
    std::shared_ptr<const ILiftOffTimeGetter> CreateLiftOffTimeGetter(
        std::shared_ptr<const SeekerPropellerMovementState> state, const Piece& piece) const;

    // Retractable blockers need a moment between two hits.
    bool ShouldSlowDownDetonatedByMagicHits() const;

private:
    IGameBoard& gameBoard_;
    const ::SeekerSettings& seekerSettings_;
    const ::SeekerPropellerMovementRunner runner_;
    const IRetractableBlockerGroups* const retractableBlockers_;  // none on most boards
};
