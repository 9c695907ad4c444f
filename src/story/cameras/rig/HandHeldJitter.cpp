#include "HandHeldJitter.h"

#include "SmoothNoise.h"
#include "engine/draw/graphics_facts.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

void HandHeldJitterSetup::Members(MemberList& m) {
    m("positionFrequency", PositionFrequency);
    m("rotationFrequency", RotationFrequency);
    m("positionStrength", PositionStrength);
    m("rotationStrength", RotationStrength);
}

// Each axis follows its own row of the noise.
static Vector3 Sway(double time, Vector3 strength, float frequency, float firstRow) {
    const double along = time * frequency * 0.01;
    const auto at = [&](int axis) { return SmoothNoise(firstRow + float(axis), along) - 0.5f; };
    return strength * 0.01f * Vector3(at(0), at(1), at(2));
}

// Does nothing without a graphics card: each step makes the game draw the whole place again, which
// is too expensive for less than a pixel.
void HandHeldJitter::OnEndOfFrame() {
    if (!setup_ || isPaused || graphicsFacts.usesSoftwareRendering) return;
    time_ += frameClock.step;
    Owner().position = Sway(time_, setup_->PositionStrength, setup_->PositionFrequency, 0);
    Owner().rotation =
        Quaternion::FromAngles(Sway(time_, setup_->RotationStrength, setup_->RotationFrequency, 3));
}

void HandHeldJitter::Reset() {
    Owner().position = {};
    Owner().rotation = {};
}

void HandHeldJitter::OnDisabled() {
    Reset();
    ComponentLifecycleBroadcaster::OnDisabled();
}
