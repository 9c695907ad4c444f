/*
 * Remembers where a thing stands in the world when it is created, so that ResetPosition can put it
 * back there.
 */
#include "Moveable.h"

#include "engine/node/node.h"

void Moveable::OnCreated() {
    startingPosition_ = Owner().WorldPosition();
    startingRotation_ = Owner().WorldRotation();
    ComponentLifecycleBroadcaster::OnCreated();
}

const std::string& Moveable::Name() const { return Owner().name; }

void Moveable::ResetPosition() {
    Owner().SetWorldPosition(startingPosition_);
    Owner().SetWorldRotation(startingRotation_);
}
