#include "HandHeldJitter.h"

#include "SmoothNoise.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

void HandHeldJitterSetup::Members(MemberList& m) {
    m("positionFrequency", PositionFrequency);
    m("rotationFrequency", RotationFrequency);
    m("positionStrength", PositionStrength);
    m("rotationStrength", RotationStrength);
}

// Each axis follows a row of the noise of its own.
static Vector3 Sway(Vector3 strength, float frequency, float firstRow) {
    const double along = frameClock.time * frequency * 0.01;
    const auto at = [&](int axis) { return SmoothNoise(firstRow + float(axis), along) - 0.5f; };
    return strength * 0.01f * Vector3(at(0), at(1), at(2));
}

void HandHeldJitter::OnEndOfFrame() {
    if (!setup_) return;
    Owner().position = Sway(setup_->PositionStrength, setup_->PositionFrequency, 0);
    Owner().turn = Turn::FromAngles(Sway(setup_->RotationStrength, setup_->RotationFrequency, 3));
}

void HandHeldJitter::Reset() {
    Owner().position = {};
    Owner().turn = {};
}

void HandHeldJitter::OnDisabled() {
    Reset();
    ComponentLifecycleBroadcaster::OnDisabled();
}
