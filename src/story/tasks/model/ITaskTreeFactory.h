#pragma once
#include <memory>
#include <string_view>

struct ITaskTree;
struct TaskTreeAsset;

// One tree for each id, until there is new content. Who works on a tree keeps it.
struct ITaskTreeFactory {
    virtual ~ITaskTreeFactory() = default;
    virtual std::shared_ptr<ITaskTree> CreateFromAsset(const TaskTreeAsset& taskTreeAsset) = 0;
    virtual void ForgetTrees() = 0;  // there is new content
};

// Answers without a tree, also for content that isn't loaded.
struct ICompletedTasks {
    virtual ~ICompletedTasks() = default;
    virtual bool IsCompleted(std::string_view taskTreeId, std::string_view taskId) const = 0;
};
