// Whether the story has anything left for the player.
#pragma once

struct IEndOfStoryContentReader {
    virtual ~IEndOfStoryContentReader() = default;
    virtual bool IsAtEndOfStoryContent() const = 0;  // only special episodes are left, if any
};

struct IEnoughStoryCurrencyReader {
    virtual ~IEnoughStoryCurrencyReader() = default;
    // True if the player has the stars for all tasks to come.
    virtual bool HasEnoughStoryCurrency() const = 0;
};
