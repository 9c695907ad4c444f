#pragma once
#include "economy/grants/GameItemId.h"

struct Episode;

struct IEpisodeCurrencyGetter {
    virtual ~IEpisodeCurrencyGetter() = default;
    // The currency in which an episode's tasks are paid.
    virtual GameItemId GetCurrencyFor(const Episode& episode) const = 0;
};
