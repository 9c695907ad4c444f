// What tools leave in the places that they import. The game itself needs none of it.
#pragma once
#include "engine/node/component.h"
#include "foundation/records/members.h"
#include "foundation/values/curve.h"
#include "foundation/values/turn.h"

class Camera;

class LightsRoot final : public Component {};       // all lights of a place are below it
class ReplaceableRoot final : public Component {};  // … and all that may be replaced

// Moves a camera as one of its animations says, to look at them while a place is made.
class ImportedCameraAnimations final : public Component {
public:
    struct Vector3Curve {
        Curve x, y, z;

        void AddValue(Vector3 position, float time);
        Vector3 Evaluate(float time) const { return {x(time), y(time), z(time)}; }
        void Members(MemberList& m);
    };
    struct QuaternionCurve {
        Curve x, y, z, w;

        void AddValue(const Turn& rotation, float time);
        Turn Evaluate(float time) const { return {x(time), y(time), z(time), w(time)}; }
        void Members(MemberList& m);
    };
    struct CameraAnimation {
        Vector3Curve position;
        QuaternionCurve rotation;
        Curve fieldOfView;

        void Members(MemberList& m);
    };

    std::vector<CameraAnimation> animations;
    Ref<Camera> TestCamera;
    int anim = -1;  // which one is shown
    float time = 0;

    void Members(MemberList& m) override;
    void OnUpdate() override;
};
