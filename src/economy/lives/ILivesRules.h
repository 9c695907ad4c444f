// The price of a refill, and the free lives on offer.
#pragma once

struct ILivesRules {
    virtual ~ILivesRules() = default;
    virtual int RefillCost() const = 0;  // coins, for all lives
    virtual bool IsFreeLivesAvailable() const = 0;
    virtual int AmountGivenAsFree() const = 0;
};
