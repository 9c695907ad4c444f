/*
 * Listens to the service once and raises each event again on the main thread, so listeners needn't
 * care which thread the service uses.
 */
#include "MedvaneEvents.h"

#include "IMedvaneService.h"
#include "foundation/threads/main_thread.h"

void MedvaneAd::Members(MemberList& m) {
    m("auctionId", auctionId);
    m("adUnit", adUnit);
    m("adNetwork", adNetwork);
    m("instanceName", instanceName);
    m("instanceId", instanceId);
    m("ab", ab);
    m("country", country);
    m("segmentName", segmentName);
    m("revenue", revenue);
    m("placement", placement);
    m("precision", precision);
    m("allData", allData);
    m("conversionValue", conversionValue);
    m("lifetimeRevenue", lifetimeRevenue);
}

void MedvaneError::Members(MemberList& m) {
    m("code", code);
    m("description", description);
}

MedvaneEvents::MedvaneEvents(IMedvaneService& service) {
    // Captures the event by value, because the reference may be gone when the posted function
    // runs. The lock only shows that this object still exists and doesn't prolong its life, so
    // destroy it on the main thread.
    service.Listen([weak = std::weak_ptr(self_)](const MedvaneEvent& event) {
        MainThread::Post([weak, event] {
            if (const auto self = weak.lock()) (*self)->EventReceived.Raise(event);
        });
    });
}
