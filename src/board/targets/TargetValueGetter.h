// Values for seekers that carry nothing are worked out once a tick, and shared by all of them.
#pragma once
#include "SeekerTargetedGoalClassifier.h"
#include "TargetValueCalculator.h"

class TargetValueGetter {
public:
    TargetValueGetter(TargetValueCalculator& targetValueCalculator,
                      const SeekerTargetedGoalClassifier& goals)
        : targetValueCalculator_(targetValueCalculator), goals_(goals) {}

    void ForceRecalculate() { shouldRecalculate_ = true; }

    // Callers sort the list as they like; it's valid until the next call. Without a payload it may
    // be one that was made for another attacker and formation.
    TargetValues& Get(std::span<const Coord> targetFormation, const Piece* attackingPiece,
                      const Piece* payload);

private:
    TargetValueCalculator& targetValueCalculator_;
    const SeekerTargetedGoalClassifier& goals_;
    bool shouldRecalculate_ = true;
    TargetValues nonPayloadTargetValues_, payloadTargetValues_;
};
