// One purchase, from the press of the button to its end. Its id connects the store's reports and
// the record of what the player is owed.
#pragma once
#include "foundation/random/guid.h"

#include <memory>

class InAppProduct;

struct PurchaseSession {
    std::shared_ptr<const InAppProduct> Product;
    std::string Id = NewGuid();
};
