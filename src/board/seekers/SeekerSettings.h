// How seekers fly. Distances in cells, times in seconds, turns in degrees per second.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "foundation/values/curve.h"

struct SeekerSettings final : SettingsBlock {
    float attackAtDistance = 0;  // it can hit from this distance

    float startSpeed = 0;
    float minSpeedWhenDecelerating = 0, maxSpeedWhenAccelerating = 0;
    float acceleration = 0, deceleration = 0;  // per second
    float decelerateAtDistancesLessThan = 0;
    Curve accelerationDistancePenalty;        // its value at 0 is a factor for the starting speed
    Curve linearAccelerationDistancePenalty;  // the same for SeekerFlight::canUseLinearAnimation

    float ignoreTurnRateAtDistanceLessThan = 0;  // if nearer, it flies straight to the target
    Curve turnRateOverTime;                      // by flight time
    Curve turnRateDistanceModifer;               // added to that, by distance

    float searchDuration = 0, searchInterval = 0;  // how long and how often it looks for targets

    // Before it rises, and again before it steers. In EngineSettings.json, this must be as long as
    // the animation "takeOff" in content/Figures/seeker.json.
    float liftOffTime = 0;
    Curve liftOffDistanceAddition;             // added to that; only its value at 0 has an effect
    float seekerToSeekerAddedLiftOffTime = 0;  // from each seeker of a combo to the next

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
