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
    // Only compare progress in the same tree: these operators throw if the totals differ.
    std::strong_ordering operator<=>(const TaskProgress& other) const;
    bool operator==(const TaskProgress& other) const { return (*this <=> other) == 0; }
};

struct TaskProgressionResult {
    int totalTasks = 0, completedTasks = 0, lastCompletedTasks = 0;

    TaskProgress Current() const { return {completedTasks, totalTasks}; }
    // The progress before the last completed tasks.
    TaskProgress Last() const { return {completedTasks - lastCompletedTasks, totalTasks}; }
};

struct ITaskProgressionCalculator {
    virtual ~ITaskProgressionCalculator() = default;
    virtual TaskProgressionResult Calculate(const ITaskTree& taskTree) const = 0;
};
