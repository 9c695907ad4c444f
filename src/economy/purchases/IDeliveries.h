// The last steps of every payment. Who has granted its goods says so in the same frame: then the
// disk gets the goods, the note that they were given and the end of all records together. The store
// hears of it when the disk has them; until then it tells of the payment again.
#pragma once
#include <string>

struct IDeliveries {
    virtual ~IDeliveries() = default;
    virtual void GoodsGranted(const std::string& productIdentifier,
                              const std::string& transactionId) = 0;
};
