// The camera through which the player sees the story.
#pragma once
#include "ILocationCamera.h"
#include "LocationCameraBase.h"
#include "engine/draw/cameras/camera.h"

class CustomCameraProjection;
class HandHeldJitter;
struct CameraLens;

// Both bases inherit ILumoraCamera virtually, so there is a single one here. That lets
// LocationCameraBase supply ExclusiveScene and PrimaryLayer for ILocationCamera too, and gives
// both one CameraAppliedLayerMask event.
class LocationCamera final : public LocationCameraBase, public ILocationCamera {
public:
    explicit LocationCamera(ICameraFactoryRegistry& factoryRegistry);

    Camera* TryGetCamera() override;
    Vector3 WorldToViewportPoint(Vector3 worldPosition) override;
    Vector3 Position() override;
    void SetPosition(Vector3 position) override;
    Quaternion Rotation() override;
    void SetRotation(const Quaternion& rotation) override;

    float FieldOfView() override;
    void SetFieldOfView(float degrees) override;
    CameraFOVAxis FOVAxis() override;
    void SetFOVAxis(CameraFOVAxis axis) override;
    float Shift() override;
    void SetShift(float shift) override;
    float HorizontalShift() override;
    void SetHorizontalShift(float shift) override;

    bool Handheld() override;
    void SetHandheld(bool handheld) override;
    void SetHandheldPaused(bool still) override;
    void SetLookAtTarget(Node* target, std::optional<Vector3> customOffset,
                         LookAtStart start) override;
    void SetActive(bool isActive) override;
    bool IsActive() override;
    // Takes effect with the next call, and raises no ValuesChanged. The real camera and its rig
    // are kept, so null brings them back.
    void SetTemporaryCamera(Camera* camera) override { temporaryCamera_ = camera; }

private:
    // The node to move: the top of the rig, or the camera's own node if it has no rig.
    Node* Transform();
    // Accepts null, so the result of TryGetCamera can be passed on unchecked.
    CustomCameraProjection* ProjectionOf(Camera* camera) const;
    HandHeldJitter* Jitter() const;
    // The body is in LocationCamera.cpp, so calls must stay there too.
    template <class T> void SetLens(T CameraLens::* value, T to);

    // The base class doesn't look at this: it applies layers only when currentCamera_ is about to
    // draw.
    Ref<Camera> temporaryCamera_;
};
