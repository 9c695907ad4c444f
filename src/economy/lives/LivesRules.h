// As long as no other module has rules of its own.
#pragma once
#include "ILivesRules.h"

struct LivesRules : ILivesRules {
    int RefillCost() const override { return 900; }
    bool IsFreeLivesAvailable() const override { return false; }
    int AmountGivenAsFree() const override { return 1; }
};
