// The section "IAPConfig" of the configuration: all that is sold for money.
#pragma once
#include "InAppProduct.h"

#include <vector>

struct IAPConfig {
    std::vector<InAppProductKorvaneInfo> InAppProducts;
    void Members(MemberList& m);
};
