// How seekers fly. Distances in cells, times in seconds, turns in degrees per second.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "foundation/values/curve.h"

struct SeekerSettings final : SettingsBlock {
    float attackAtDistance = 0;  // so near it may strike

    float startSpeed = 0;
    float minSpeedWhenDecelerating = 0, maxSpeedWhenAccelerating = 0;
    float acceleration = 0, deceleration = 0;  // per second
    float decelerateAtDistancesLessThan = 0;
    Curve accelerationDistancePenalty;        // factor of the first speed, by the distance
    Curve linearAccelerationDistancePenalty;  // the same beside retractable blockers

    float ignoreTurnRateAtDistanceLessThan = 0;  // nearer than that it aims straight
    Curve turnRateOverTime;                      // by the time of the flight
    Curve turnRateDistanceModifer;               // added to it, by the distance

    float searchDuration = 0, searchInterval = 0;  // while it may still change its target

    float liftOffTime = 0;                     // before it rises, and again before it steers
    Curve liftOffDistanceAddition;             // by the distance
    float seekerToSeekerAddedLiftOffTime = 0;  // from each seeker of a pair to the next

    void Members(MemberList& m) override {
        m("attackAtDistance", attackAtDistance);
        m("startSpeed", startSpeed);
        m("minSpeedWhenDecelerating", minSpeedWhenDecelerating);
        m("maxSpeedWhenAccelerating", maxSpeedWhenAccelerating);
        m("acceleration", acceleration);
        m("deceleration", deceleration);
        m("decelerateAtDistancesLessThan", decelerateAtDistancesLessThan);
        m("accelerationDistancePenalty", accelerationDistancePenalty);
        m("linearAccelerationDistancePenalty", linearAccelerationDistancePenalty);
        m("ignoreTurnRateAtDistanceLessThan", ignoreTurnRateAtDistanceLessThan);
        m("turnRateOverTime", turnRateOverTime);
        m("turnRateDistanceModifer", turnRateDistanceModifer);
        m("searchDuration", searchDuration);
        m("searchInterval", searchInterval);
        m("liftOffTime", liftOffTime);
        m("liftOffDistanceAddition", liftOffDistanceAddition);
        m("seekerToSeekerAddedLiftOffTime", seekerToSeekerAddedLiftOffTime);
    }
};
