#pragma once
#include <memory>
#include <string_view>

struct ITaskTree;
struct TaskTreeAsset;

// Returns the same tree for an id until new content arrives. Keep the pointer while you use it.
struct ITaskTreeFactory {
    virtual ~ITaskTreeFactory() = default;
    virtual std::shared_ptr<ITaskTree> CreateFromAsset(const TaskTreeAsset& taskTreeAsset) = 0;
    virtual void ForgetTrees() = 0;  // call this when new content arrives
};

// Looks up completed tasks without a tree, so it also works for content that isn't loaded.
struct ICompletedTasks {
    virtual ~ICompletedTasks() = default;
    virtual bool IsCompleted(std::string_view taskTreeId, std::string_view taskId) const = 0;
};
