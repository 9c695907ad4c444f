// Keeps a part of a thing where it is, while the thing is attached to something that moves.
#pragma once
#include "IMoveableParentListener.h"
#include "engine/node/component.h"
#include "foundation/values/quaternion.h"

class MoveableStaticTransform final : public Component, public IMoveableParentListener {
public:
    void Reparented(Node& parent) override;
    void Unparented() override;
    void OnEndOfFrame() override;

private:
    bool isSet_ = false;
    Vector3 worldPosition_, oldLocalPosition_;
    Quaternion worldRotation_, oldLocalRotation_;
};
