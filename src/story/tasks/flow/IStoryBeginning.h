// Whether to skip the story's first scene, which players see before there is a main screen.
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
