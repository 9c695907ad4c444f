// Something that scenes lead about, by the id beside it.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "foundation/values/turn.h"

class Moveable : public ComponentLifecycleBroadcaster {
public:
    void OnCreated() override;
    const std::string& Name() const;
    void ResetPosition();  // to where it was when it came

private:
    Vector3 startingPosition_;
    Turn startingRotation_;
};
