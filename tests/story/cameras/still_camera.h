// A location camera without a picture. It only stores what is set.
#pragma once
#include "story/cameras/ICameraPoint.h"
#include "story/cameras/ILocationCamera.h"

// Stands in for the real camera where a test only needs to see which values were set. The setters
// of position, rotation and lens go through Set(), which stores the value and raises
// ValuesChanged, while scene, sway, look-at target and activity are stored silently. The fields
// are public, so a test can read them, or write them without raising the event.
struct StillCamera : ILocationCamera {
    Vector3 position;
    Quaternion rotation;
    CameraLens lens;
    bool handheld = false, isActive = false;
    Node *scene = nullptr, *lookAtTarget = nullptr;

    // Callers that need a real camera get null here, so their path without one can be tested.
    Camera* TryGetCamera() override { return nullptr; }
    Node* ExclusiveScene() const override { return scene; }
    void SetExclusiveScene(Node* own) override { scene = own; }
    int PrimaryLayer() const override { return 0; }

    Vector3 WorldToViewportPoint(Vector3 worldPosition) override { return worldPosition; }
    Vector3 Position() override { return position; }
    void SetPosition(Vector3 to) override { Set(position, to); }
    Quaternion Rotation() override { return rotation; }
    void SetRotation(const Quaternion& to) override { Set(rotation, to); }
    float FieldOfView() override { return lens.fieldOfView; }
    void SetFieldOfView(float degrees) override { Set(lens.fieldOfView, degrees); }
    CameraFOVAxis FOVAxis() override { return lens.fovAxis; }
    void SetFOVAxis(CameraFOVAxis axis) override { Set(lens.fovAxis, axis); }
    float Shift() override { return lens.shift; }
    void SetShift(float shift) override { Set(lens.shift, shift); }
    float HorizontalShift() override { return lens.horizontalShift; }
    void SetHorizontalShift(float shift) override { Set(lens.horizontalShift, shift); }

    bool Handheld() override { return handheld; }
    void SetHandheld(bool sways) override { handheld = sways; }
    void SetLookAtTarget(Node* target, std::optional<Vector3>, LookAtStart) override {
        lookAtTarget = target;
    }
    void SetActive(bool active) override { isActive = active; }
    bool IsActive() override { return isActive; }
    void SetTemporaryCamera(Camera*) override {}

private:
    template <class T> void Set(T& value, const T& to) {
        // The value is stored first, so listeners read the new one. The event is raised even if
        // nothing changed.
        value = to;
        ValuesChanged.Raise();
    }
};
