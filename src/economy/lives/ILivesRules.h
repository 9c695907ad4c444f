// What new lives cost, and whether some are free.
#pragma once

struct ILivesRules {
    virtual ~ILivesRules() = default;
    virtual int RefillCost() const = 0;  // coins, for all lives
    virtual bool IsFreeLivesAvailable() const = 0;
    virtual int AmountGivenAsFree() const = 0;
};
