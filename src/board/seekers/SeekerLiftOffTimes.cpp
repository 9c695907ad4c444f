/*
 * Computes how long a seeker rises: the base time from the settings plus an addition that depends
 * on the distance or on its turn in a magic detonation.
 */
#include "SeekerLiftOffTimes.h"

#include "SeekerSettings.h"
#include "board/model/Piece.h"
#include "board/power/PowerPieceStates.h"

#include <algorithm>

float DistanceBasedLiftOffTimeGetter::GetLiftOffTime() const {
    return seekerSettings_.liftOffTime + extraLiftOffTime_ +
           seekerSettings_.liftOffDistanceAddition(state_->distanceToTarget);
}

float DetonatedByMagicLiftOffTimeGetter::ExtraLiftOffTime() const {
    constexpr float timeBetween = 0.1f, longest = 0.5f;  // seconds
    const auto* const turn = piece_.GetState<DetonatedByMagicState>();
    // Index 3 adds 0.3 seconds; 5 and above add 0.5.
    return turn ? std::min(timeBetween * float(turn->index), longest) : 0;
}

float DetonatedByMagicLiftOffTimeGetter::GetLiftOffTime() const {
    return seekerSettings_.liftOffTime + ExtraLiftOffTime();
}
