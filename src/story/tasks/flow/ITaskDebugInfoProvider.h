// The text for developers that the view of a scene shows.
#pragma once
#include <optional>
#include <string>

struct StoryTaskData;

struct ITaskDebugInfoProvider {
    virtual ~ITaskDebugInfoProvider() = default;
    virtual std::optional<std::string> TryGetDebugInfo(const StoryTaskData& taskData) const = 0;
};

struct NoTaskDebugInfoProvider final : ITaskDebugInfoProvider {
    std::optional<std::string> TryGetDebugInfo(const StoryTaskData&) const override { return {}; }
};
