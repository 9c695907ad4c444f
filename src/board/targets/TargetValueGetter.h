// The values for seekers without a payload are calculated once a tick and shared by all of them.
// Seekers that spread something where they land share values of their own.
#pragma once
#include "SeekerTargetedGoalClassifier.h"
#include "TargetValueCalculator.h"

class TargetValueGetter {
public:
    TargetValueGetter(TargetValueCalculator& targetValueCalculator,
                      const SeekerTargetedGoalClassifier& goals)
        : targetValueCalculator_(targetValueCalculator), goals_(goals) {}

    void ForceRecalculate() { normalValues_.isOutdated = spreadingValues_.isOutdated = true; }

    // Callers can sort the list as they like. It's valid until the next call. Without a payload, it
    // may have been calculated for another attacker and formation.
    TargetValues& Get(std::span<const Coord> targetFormation, const Piece* attackingPiece,
                      const Piece* payload);

private:
    struct Shared {
        TargetValues values;
        bool isOutdated = true;
    };

    TargetValueCalculator& targetValueCalculator_;
    const SeekerTargetedGoalClassifier& goals_;
    Shared normalValues_, spreadingValues_;
    TargetValues payloadTargetValues_;
};
