// Brings what the outside service tells from its threads to the main thread, in that order. Nobody
// else listens to it.
#pragma once
#include "MedvaneEvent.h"
#include "foundation/events/event.h"

#include <memory>

struct IMedvaneService;

class MedvaneEvents {
public:
    explicit MedvaneEvents(IMedvaneService& service);
    Event<const MedvaneEvent&> Heard;

private:
    // What was posted may outlive this object.
    const std::shared_ptr<MedvaneEvents*> self_ = std::make_shared<MedvaneEvents*>(this);
};
