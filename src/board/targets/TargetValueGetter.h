// Values for seekers that carry nothing are worked out once a tick, and shared by all of them.
#pragma once
#include "TargetValueCalculator.h"

class TargetValueGetter {
public:
    TargetValueGetter(TargetValueCalculator& targetValueCalculator, const IGoalClassifier& goals)
        : targetValueCalculator_(targetValueCalculator), goals_(goals) {}

    void ForceRecalculate() { shouldRecalculate_ = true; }

    // The best first. Callers may sort the list anew; it's valid until the next call. Without a
    // payload it may be one that was made for another attacker and formation.
    TargetValues& Get(const std::vector<Coord>& targetFormation, const Piece* attackingPiece,
                      const Piece* payload);

private:
    TargetValues& CalculateTargetValues(const std::vector<Coord>& targetFormation,
                                        const Piece* attackingPiece, const Piece* payload,
                                        TargetValues& values);

    TargetValueCalculator& targetValueCalculator_;
    const IGoalClassifier& goals_;
    bool shouldRecalculate_ = true;
    TargetValues nonPayloadTargetValues_, payloadTargetValues_;
};
