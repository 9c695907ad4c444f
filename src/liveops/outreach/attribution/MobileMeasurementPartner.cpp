#include "MobileMeasurementPartner.h"

#include "foundation/collections/contains.h"

void MobileMeasurementPartnerRegistry::Register(IMobileMeasurementPartner& partner) {
    if (Contains(partners_, &partner)) return;
    partners_.push_back(&partner);
    received_.push_back(partner.AttributionReceived.Connect(
        [this](const PersistableAttribution& attribution) { cache_.SetAttribution(attribution); }));
}
