// For those who set up places and cameras.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/turn.h"

#include <memory>

// Remembers how the camera beside it stood at first.
class LocationCameraDefaults final : public Component {
public:
    float FieldOfView = 0;
    Vector3 DefaultPosition;
    Turn DefaultRotation;

    void OnCreated() override;
};

// Shows in a corner of the screen what the camera below it draws into its texture.
class SecondaryCameraDebug final : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnEndOfFrame() override;

private:
    Ref<Node> picture_;
};
