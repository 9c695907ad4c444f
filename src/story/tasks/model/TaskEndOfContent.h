/*
 * Gathers the providers of other modules and answers for them as one. It asks them again on each
 * call and stores only their addresses, so they must outlive the registry.
 */
#pragma once
#include "ITaskEndOfContent.h"

#include <algorithm>
#include <vector>

// The story has ended if any of the providers returns true.
class TaskEndOfContentProviderRegistry final : public ITaskEndOfContentProviderRegistry,
                                               public ITaskEndOfContentProvider {
public:
    void Register(const ITaskEndOfContentProvider& provider) override {
        providers_.push_back(&provider);
    }
    bool IsEndOfContent() const override {
        // Stops at the first provider that returns true. With none registered the result is false,
        // so the story goes on.
        return std::ranges::any_of(providers_, &ITaskEndOfContentProvider::IsEndOfContent);
    }

private:
    std::vector<const ITaskEndOfContentProvider*> providers_;
};
