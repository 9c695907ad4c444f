// Records which modules requested which others while they were built, and how long that took. Only
// for developers.
#pragma once
#include "DIResolver.h"

struct ProducerDebugData {
    const Producer* producer;
    bool resolvedImplicitly = false;  // because another module needed it
    bool resolvedExplicitly = false;
    double constructionTime = 0;                              // milliseconds
    std::vector<ProducerDebugData*> dependencies, consumers;  // without duplicates
};

struct ResolveStepDebugData {
    ResolveStepDebugData* parent = nullptr;          // null: the root, which stands for the batch
    ProducerDebugData* producerDebugData = nullptr;  // null: a bound object, or unresolved
    double resolveTime = 0;                          // milliseconds, including all steps below
    std::vector<std::unique_ptr<ResolveStepDebugData>> children = {};
    double start = 0;
};

class DebugDataBuilder {
public:
    explicit DebugDataBuilder(DIResolver& resolver);

    const ResolveStepDebugData& Root() const { return root_; }
    const std::deque<ProducerDebugData>& GetProducerMetrics() const { return producers_; }

private:
    void BeforeStep();
    void AfterStep(const ResolveStep& step);
    ProducerDebugData& DataOf(const Producer* producer);

    ResolveStepDebugData root_;
    ResolveStepDebugData* top_ = &root_;
    std::deque<ProducerDebugData> producers_;
    std::vector<Connection> connections_;
};

// Calls enter and leave for each step below this one, in the order of the requests.
template <class Enter, class Leave> void TraverseDependencies(const ResolveStepDebugData& step,
                                                              const Enter& enter,
                                                              const Leave& leave) {
    for (const auto& child : step.children) {
        enter(*child);
        TraverseDependencies(*child, enter, leave);
        leave(*child);
    }
}
