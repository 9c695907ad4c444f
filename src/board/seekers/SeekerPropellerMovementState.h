// One seeker in flight. Views follow it until it has reached its target.
#pragma once
#include "board/model/PieceBusyness.h"
#include "board/targets/SeekerTarget.h"

struct SeekerPropellerMovementState final : IBusyState {
    SeekerPropellerMovementState(Coord origin, bool seekerWasMoved)
        : seekerWasMoved(seekerWasMoved), position(origin) {}

    // True if the piece that it carries was moved onto the seeker, not the other way round.
    const bool seekerWasMoved;
    Vector2 position;  // in cells
    SeekerTarget target;
    float timeLeftSearching = 0;
    bool reachedTarget = false;
    float speed = 0;             // cells per second
    float distanceToTarget = 0;  // cells
    std::string payloadId;       // of the piece that it carries, if any

    void Members(MemberList& m) override {
        m("position", position);
        m("search", timeLeftSearching);
        m("reached", reachedTarget);
        m("speed", speed);
        m("distance", distanceToTarget);
    }
};

// How long a seeker rises before it can steer.
struct ILiftOffTimeGetter {
    virtual ~ILiftOffTimeGetter() = default;
    virtual float ExtraLiftOffTime() const = 0;  // seconds; it also searches this much longer
    virtual float GetLiftOffTime() const = 0;
};
