/*
 * Stores the movements of imported cameras as curves, with one curve for each number, and shows a
 * chosen one on a test camera. Adding a position or rotation puts a key at the same time into each
 * of its curves. Each update evaluates the chosen animation and writes the result to the camera
 * and its node, in world space.
 */
#include "SceneImporting.h"

#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"

static void AddKey(Curve& curve, float time, float value) {
    // Rebuilds the curve from a copy of its keys, so the cost of adding a key grows with their
    // number.
    std::vector<CurveKey> keys = curve.Keys();
    keys.push_back({time, value});
    curve = Curve(std::move(keys));
}

void ImportedCameraAnimations::Vector3Curve::AddValue(Vector3 position, float time) {
    AddKey(x, time, position.x);
    AddKey(y, time, position.y);
    AddKey(z, time, position.z);
}

void ImportedCameraAnimations::Vector3Curve::Members(MemberList& m) {
    m("x", x);
    m("y", y);
    m("z", z);
}

void ImportedCameraAnimations::QuaternionCurve::AddValue(const Quaternion& rotation, float time) {
    AddKey(x, time, rotation.x);
    AddKey(y, time, rotation.y);
    AddKey(z, time, rotation.z);
    AddKey(w, time, rotation.w);
}

void ImportedCameraAnimations::QuaternionCurve::Members(MemberList& m) {
    m("x", x);
    m("y", y);
    m("z", z);
    m("w", w);
}

void ImportedCameraAnimations::CameraAnimation::Members(MemberList& m) {
    m("position", position);
    m("rotation", rotation);
    m("fieldOfView", fieldOfView);
}

void ImportedCameraAnimations::Members(MemberList& m) {
    m("animations", animations);
    m("testCamera", TestCamera);
    m("anim", anim);
    m("time", time);
}

void ImportedCameraAnimations::OnUpdate() {
    // With two animations, anim can be 0 or 1; other values, such as -1, leave the camera as it
    // is. The check also makes the cast below valid.
    if (!TestCamera || anim < 0 || anim >= int(animations.size())) return;
    const CameraAnimation& shown = animations[std::size_t(anim)];
    // The time isn't advanced here, so the camera only moves when time or anim is changed
    // elsewhere.
    TestCamera->Owner().SetWorldPosition(shown.position.Evaluate(time));
    TestCamera->Owner().SetWorldRotation(shown.rotation.Evaluate(time));
    TestCamera->fieldOfView = shown.fieldOfView(time);
}
