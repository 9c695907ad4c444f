// The last steps of every payment. Call OnGoodsGranted in the frame in which you grant the goods:
// the goods, the note that they were granted and the removal of all records are then saved
// together. After that the store gets its confirmation; until then it reports the payment again.
#pragma once
#include <string>

struct IDeliveries {
    virtual ~IDeliveries() = default;
    virtual void OnGoodsGranted(const std::string& productIdentifier,
                                const std::string& transactionId) = 0;
};
