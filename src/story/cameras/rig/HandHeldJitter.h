// Makes a camera sway a little, as if it were held by hand. Only moves the camera's own node,
// inside the rig that other code moves.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/values/vector.h"

// Strengths are hundredths of metres and degrees, frequencies hundredths of a change per second.
struct HandHeldJitterSetup {
    static constexpr const char* path = "Cameras/HandHeldJitterSetup";
    float PositionFrequency = 0.78f, RotationFrequency = 2.63f;
    Vector3 PositionStrength{0.01f, 0.01f, 0}, RotationStrength{0.24f, 0, 0.2f};

    void Members(MemberList& m);
};

class HandHeldJitter final : public ComponentLifecycleBroadcaster {
public:
    void ApplySetup(const HandHeldJitterSetup& setup) { setup_ = &setup; }
    void Reset();
    bool isPaused = false;  // the camera stays as it is right now

    void OnEndOfFrame() override;
    void OnDisabled() override;

private:
    const HandHeldJitterSetup* setup_ = nullptr;
    double time_ = 0;
};
