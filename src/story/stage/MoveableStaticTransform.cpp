#include "MoveableStaticTransform.h"

#include "engine/node/node.h"

// Only stores the first local position, so the part returns there even if the thing was attached
// several times.
void MoveableStaticTransform::Reparented(Node&) {
    if (!isSet_) {
        oldLocalPosition_ = Owner().position;
        oldLocalRotation_ = Owner().rotation;
    }
    isSet_ = true;
    worldPosition_ = Owner().WorldPosition();
    worldRotation_ = Owner().WorldRotation();
}

void MoveableStaticTransform::OnEndOfFrame() {
    if (!isSet_) return;
    Owner().SetWorldRotation(worldRotation_);
    Owner().SetWorldPosition(worldPosition_);
}

void MoveableStaticTransform::Unparented() {
    if (!isSet_) return;
    isSet_ = false;
    Owner().position = oldLocalPosition_;
    Owner().rotation = oldLocalRotation_;
}
