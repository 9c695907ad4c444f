// Components that import tools add to places. The game itself doesn't need them.
#pragma once
#include "engine/node/component.h"
#include "foundation/records/members.h"
#include "foundation/values/curve.h"
#include "foundation/values/quaternion.h"

class Camera;

class LightsRoot final : public Component {};       // all lights of a place are below it
class ReplaceableRoot final : public Component {};  // everything that can be replaced is below it

// Plays one of its animations on a camera, as a preview while a place is being made.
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

        void AddValue(const Quaternion& rotation, float time);
        Quaternion Evaluate(float time) const { return {x(time), y(time), z(time), w(time)}; }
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
    int anim = -1;  // the animation to show; -1: none
    float time = 0;

    void Members(MemberList& m) override;
    void OnUpdate() override;
};
