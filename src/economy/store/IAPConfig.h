// Configuration section "IAPConfig": all products that are sold for money.
#pragma once
#include "InAppProduct.h"

#include <vector>

struct IAPConfig {
    std::vector<InAppProductKorvaneInfo> InAppProducts;
    void Members(MemberList& m);
};
