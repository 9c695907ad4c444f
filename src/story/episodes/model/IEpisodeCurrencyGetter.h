#pragma once
#include "economy/grants/GameItemId.h"

struct Episode;

struct IEpisodeCurrencyGetter {
    virtual ~IEpisodeCurrencyGetter() = default;
    // With what the tasks of an episode are paid.
    virtual GameItemId GetCurrencyFor(const Episode& episode) const = 0;
};
