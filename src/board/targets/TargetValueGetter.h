// Values for seekers that carry nothing are worked out once a tick, and shared by all of them.
// Those that spread something where they land share others.
#pragma once
#include "SeekerTargetedGoalClassifier.h"
#include "TargetValueCalculator.h"

class TargetValueGetter {
public:
    TargetValueGetter(TargetValueCalculator& targetValueCalculator,
                      const SeekerTargetedGoalClassifier& goals)
        : targetValueCalculator_(targetValueCalculator), goals_(goals) {}

    void ForceRecalculate() { plain_.isOutdated = spreading_.isOutdated = true; }

    // Callers sort the list as they like; it's valid until the next call. Without a payload it may
    // be one that was made for another attacker and formation.
    TargetValues& Get(std::span<const Coord> targetFormation, const Piece* attackingPiece,
                      const Piece* payload);

private:
    struct Shared {
        TargetValues values;
        bool isOutdated = true;
    };

    TargetValueCalculator& targetValueCalculator_;
    const SeekerTargetedGoalClassifier& goals_;
    Shared plain_, spreading_;
    TargetValues payloadTargetValues_;
};
