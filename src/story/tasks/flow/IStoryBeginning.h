// Whether the first scene of the story is to be seen before there is a main screen.
#pragma once

struct IStoryBeginning {
    virtual ~IStoryBeginning() = default;
    virtual bool IsBehindThePlayer() const = 0;
};

struct StoryBeginning final : IStoryBeginning {
    bool IsBehindThePlayer() const override { return false; }
};

// For runs without a player: they begin on the main screen.
struct StoryHasBegun final : IStoryBeginning {
    bool IsBehindThePlayer() const override { return true; }
};
