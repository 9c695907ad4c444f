// Something that scenes can move. They find it by the IObjectId next to it, such as a GameObjectId.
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
