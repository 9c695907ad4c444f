// Something that scenes can move. They find it by the GameObjectId next to it.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/values/quaternion.h"

class Moveable : public ComponentLifecycleBroadcaster {
public:
    void OnCreated() override;
    const std::string& Name() const;
    void ResetPosition();  // moves it back to its initial position

private:
    Vector3 startingPosition_;
    Quaternion startingRotation_;
};
