// Stands in until the costs of all episodes are summed up.
#pragma once
#include "IEndOfStory.h"

struct NoStory : IEnoughStoryCurrencyReader {
    bool HasEnoughStoryCurrency() const override { return false; }
};
