// How far the player is in an episode. Tasks that play by themselves don't count.
#pragma once
#include <compare>

struct ITaskTree;

struct TaskProgress {
    int value = 0, total = 0;

    float NormalizedValue() const { return total == 0 ? 0 : float(value) / float(total); }
    bool Equals(const TaskProgress& other) const {
        return value == other.value && total == other.total;
    }
    // Operators compare progress of one tree: different totals are an error.
    std::strong_ordering operator<=>(const TaskProgress& other) const;
    bool operator==(const TaskProgress& other) const { return (*this <=> other) == 0; }
};

struct TaskProgressionResult {
    int totalTasks = 0, completedTasks = 0, lastCompletedTasks = 0;

    TaskProgress Current() const { return {completedTasks, totalTasks}; }
    // Before the last completions.
    TaskProgress Last() const { return {completedTasks - lastCompletedTasks, totalTasks}; }
};

struct ITaskProgressionCalculator {
    virtual ~ITaskProgressionCalculator() = default;
    virtual TaskProgressionResult Calculate(const ITaskTree& taskTree) const = 0;
};
