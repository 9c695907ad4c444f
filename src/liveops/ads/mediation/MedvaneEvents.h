// Passes the outside service's events on to the main thread, in the same order. Only this class
// listens to the service itself.
#pragma once
#include "MedvaneEvent.h"
#include "foundation/events/event.h"

#include <memory>

struct IMedvaneService;

class MedvaneEvents {
public:
    explicit MedvaneEvents(IMedvaneService& service);
    Event<const MedvaneEvent&> EventReceived;

private:
    // Posted events may outlive this object.
    const std::shared_ptr<MedvaneEvents*> self_ = std::make_shared<MedvaneEvents*>(this);
};
