// Builds the rig that carries a camera of the story.
#pragma once
#include "foundation/events/event.h"

class Node;

struct ICameraFactory {
    virtual ~ICameraFactory() = default;
    Event<Node&> CameraCreated;
    virtual Node& CreateCamera() = 0;  // returns the top of a new rig, with one camera below it
};

struct ICameraFactoryRegistry {
    virtual ~ICameraFactoryRegistry() = default;
    virtual void Register(ICameraFactory& cameraFactory) = 0;  // replaces an earlier one
    virtual ICameraFactory* TryGetFactory() const = 0;
};
