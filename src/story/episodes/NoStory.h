// Stands in until there is a story. It isn't over: else every level would be one after its end.
#pragma once
#include "IEndOfStory.h"

struct NoStory : IEndOfStoryContentReader, IEnoughStoryCurrencyReader {
    bool IsAtEndOfStoryContent() const override { return false; }
    bool HasEnoughStoryCurrency() const override { return false; }
};
