// Whether to skip the automatic scenes that are due when the game starts, such as the story's first
// one. Players see them before there is a main screen.
#pragma once

struct IStoryBeginning {
    virtual ~IStoryBeginning() = default;
    virtual bool IsSkipped() const = 0;
};

struct StoryBeginning final : IStoryBeginning {
    bool IsSkipped() const override { return false; }
};

// For runs without a player, which begin on the main screen.
struct SkippedStoryBeginning final : IStoryBeginning {
    bool IsSkipped() const override { return true; }
};
