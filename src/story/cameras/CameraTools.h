// Tools for setting up places and cameras.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/quaternion.h"

#include <memory>

// Remembers the initial position, rotation and field of view of the camera on its node.
class LocationCameraDefaults final : public Component {
public:
    float FieldOfView = 0;
    Vector3 DefaultPosition;
    Quaternion DefaultRotation;

    void OnCreated() override;
};

// Shows the texture of the camera below it in a corner of the screen.
class SecondaryCameraDebug final : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnEndOfFrame() override;

private:
    Ref<Node> picture_;
};
