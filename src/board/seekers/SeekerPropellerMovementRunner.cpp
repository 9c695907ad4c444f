/*
 * Flies one seeker for each call of Run. Flying picks a target and a launch direction when it's
 * constructed. After that, TryLand tests for the arrival, and Step updates target, speed and
 * position until it succeeds. The progress is written to the state that the piece is busy with.
 * The target can change while the search time lasts; then it's locked and kept until the landing.
 */
#include "SeekerPropellerMovementRunner.h"

#include "SeekerSettings.h"
#include "SeekerSystem.h"
#include "board/model/Directions.h"
#include "board/model/Pieces.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "board/targets/SeekersTargetEvaluationSystem.h"
#include "foundation/log/log.h"

#include <algorithm>
#include <cmath>

static constexpr LogCategory seekers{"PowerPieces"};

SeekerPropellerMovementRunner::SeekerPropellerMovementRunner(
    IGameBoard& gameBoard, const SeekerSettings& seekerSettings,
    SeekersTargetEvaluationSystem& seekersTargetEvaluation)
    : gameBoard_(gameBoard),
      seekerSettings_(seekerSettings),
      seekersTargetEvaluation_(seekersTargetEvaluation) {}

// ---------------------------------------------------------------- directions
static Vector2 RotateByDegrees(Vector2 v, float degrees) {
    // The factor converts degrees to radians.
    const float angle = degrees * 0.017453292f, sine = sinf(angle), cosine = cosf(angle);
    return {v.x * cosine - v.y * sine, v.x * sine + v.y * cosine};
}

// At a right angle to the flight, towards the middle of the board.
static Vector2 LaunchDirection(Vector2 from, Vector2 to, Vector2 boardCentre) {
    const Vector2 left = GetNormal(to - from), right = -left;
    // On a tie, for example if the board's centre lies on the line of flight, left wins.
    const bool isRightNearer =
        Length(from + right - boardCentre) < Length(from + left - boardCentre);
    return isRightNearer ? right : left;
}

// ---------------------------------------------------------------- one flight
class SeekerPropellerMovementRunner::Flying {
public:
    Flying(const SeekerPropellerMovementRunner& runner, SeekerFlight flight)
        : gameBoard_(runner.gameBoard_),
          settings_(runner.seekerSettings_),
          targets_(runner.seekersTargetEvaluation_),
          flight_(std::move(flight)),
          state_(*flight_.state) {
        // A seeker that takes off later also searches longer, so its target isn't final too early.
        state_.timeLeftSearching =
            settings_.searchDuration + flight_.liftOffTime->ExtraLiftOffTime();
        state_.reachedTarget = false;
        state_.speed = settings_.startSpeed;
        flight_.piece->SetCell(nullptr);
        state_.target = targets_.GetBestTarget(*flight_.piece, flight_.payload);
        // Both curves are evaluated before the distance is known, so for a distance of 0.
        liftOff_ = flight_.liftOffTime->GetLiftOffTime();
        accelerationPenalty_ = GetAccelerationPenalty();
        MeasureDistance();
        // Needs targetPosition_, which MeasureDistance has just set.
        direction_ =
            LaunchDirection(state_.position, targetPosition_, GetBoardCentre(gameBoard_.Cells()));
    }

    // Lands when the target is near enough and the lift-off is over, or from anywhere after
    // longestFlight. Even then, a target that isn't idle puts the landing off, so a flight can
    // take longer than that limit.
    bool TryLand() {
        const bool isThere =
            state_.distanceToTarget <= settings_.attackAtDistance && timer_ >= liftOff_;
        if ((!isThere && timer_ < longestFlight) || state_.target.WaitForTargetToIdle())
            return false;
        if (!isThere)
            Log::Warning(seekers,
                         "A seeker didn't reach its target in {0} seconds, so it was placed there",
                         timer_);
        // Closes the remaining gap, which can be as wide as attackAtDistance, before the hit.
        state_.position = targetPosition_;
        flight_.onAttack(state_.target.GetCoord(), *flight_.piece, *flight_.locks);
        state_.reachedTarget = true;
        return true;
    }

    // The distance is measured last, for the next TryLand. Speed and steering therefore work with
    // the values from the end of the previous step, and a new target affects them one step later.
    void Step() {
        const float time = BoardTime::DeltaTime();
        timer_ += time;
        searchTimer_ += time;
        state_.timeLeftSearching -= time;
        UpdateTarget();
        UpdateSpeed(time);
        Move(time);
        MeasureDistance();
    }

    // Raises the speed factor by 1 per second. From 0.4, it takes 0.6 seconds to reach the full
    // speed.
    void EaseIn() {
        accelerationPenalty_ = std::min(accelerationPenalty_ + BoardTime::DeltaTime(), 1.f);
    }

private:
    static constexpr float longestFlight = 10;  // seconds; with bad settings it may circle for ever

    float GetAccelerationPenalty() const {
        const bool isLinear =
            flight_.canUseLinearAnimation &&
            gameBoard_.GetSystem<SeekerSystem>()->ShouldSlowDownDetonatedByMagicHits();
        const Curve& curve = isLinear ? settings_.linearAccelerationDistancePenalty
                                      : settings_.accelerationDistancePenalty;
        // Because of the clamp, the curve can slow a seeker down, but can't speed it up or reverse
        // it.
        return std::clamp(curve(state_.distanceToTarget), 0.f, 1.f);
    }

    void MeasureDistance() {
        targetPosition_ = state_.target.GetTargetPosition();
        state_.distanceToTarget = Length(state_.position - targetPosition_);
    }

    void UpdateTarget() {
        if (state_.timeLeftSearching > 0) {
            // The timer restarts only after a new look, so it holds the time since the last one.
            // The first look was in the constructor.
            if (searchTimer_ < settings_.searchInterval) return;
            state_.target = targets_.GetBestTarget(*flight_.piece, flight_.payload);
            searchTimer_ = 0;
        } else if (!std::exchange(hasLockedTarget_, true)) {
            // Runs once, in the first step after the search time is over. The target isn't
            // replaced after that, so the lock stays on the right piece.
            flight_.locks->LockPiece(gameBoard_.Pieces().GetMainPieceAt(
                state_.target.GetCoord(), CellsFilter::OnlyEnabledCells));
        }
    }

    // The limits also apply at once: a speed below the minimum jumps up to it near the target, and
    // one above the maximum drops to it farther away.
    void UpdateSpeed(float time) {
        if (state_.distanceToTarget < settings_.decelerateAtDistancesLessThan)
            state_.speed = std::max(state_.speed - settings_.deceleration * time,
                                    settings_.minSpeedWhenDecelerating);
        else
            state_.speed = std::min(state_.speed + settings_.acceleration * time,
                                    settings_.maxSpeedWhenAccelerating);
    }

    void Move(float time) {
        // Until the lift-off is over, it keeps its launch direction.
        if (timer_ > liftOff_) Steer(time);
        const float step = state_.speed * time * accelerationPenalty_;
        // Never moves farther than the distance left: with 0.3 cells to go and a step of 0.5, the
        // factor is 0.6 and it moves 0.3. The test above avoids a division by zero when no time
        // has passed or the penalty is 0.
        if (step > 0)
            state_.position += direction_ * (step * std::min(state_.distanceToTarget / step, 1.f));
    }

    void Steer(float time) {
        const Vector2 toTarget = Normalised(targetPosition_ - state_.position);
        const float angle = SignedAngle(direction_, toTarget);
        const float turn = (settings_.turnRateOverTime(timer_) +
                            settings_.turnRateDistanceModifer(state_.distanceToTarget)) *
                           time;
        // With 5 degrees left and a turn of 8, a full turn would swing 3 degrees past the target,
        // so it takes the exact direction instead.
        const bool canAimStraight =
            fabsf(angle) < turn ||
            state_.distanceToTarget < settings_.ignoreTurnRateAtDistanceLessThan;
        direction_ = Normalised(
            canAimStraight ? toTarget : RotateByDegrees(direction_, angle < 0 ? -turn : turn));
    }

    IGameBoard& gameBoard_;
    const SeekerSettings& settings_;
    SeekersTargetEvaluationSystem& targets_;
    const SeekerFlight flight_;
    // Refers to the object that flight_ shares, so flight_ must be declared before it.
    SeekerPropellerMovementState& state_;
    float timer_ = 0, searchTimer_ = 0, liftOff_ = 0;  // seconds
    float accelerationPenalty_ = 1;
    bool hasLockedTarget_ = false;
    Vector2 targetPosition_, direction_;
};

Routine SeekerPropellerMovementRunner::Run(SeekerFlight flight) const {
    Flying flying(*this, std::move(flight));
    while (!flying.TryLand()) {
        flying.Step();
        co_yield NextStep;
        // Comes after the step, so the first move uses the unchanged start value from the curve.
        flying.EaseIn();
    }
}
