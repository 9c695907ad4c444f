// The requests in progress. Detects cyclic dependencies between modules.
#pragma once
#include "Producers.h"

#include <stdexcept>

// An error while a module was being built. The other modules are still built, so that a single
// start reports all errors.
struct ResolveError {
    // DIResolver.cpp has their names in the same order.
    enum class Kind {
        MissingCandidatesError,
        AmbiguityError,
        ProductHavingNullError,
        ConstructionError,
        DuplicateInstanceError
    } kind;
    std::string cause;  // each cause is only reported once
    std::string message;
    std::string stackDump;
};

// One request and its result.
struct ResolveStep {
    WantedInjection wanted;
    const Producer* consumer = nullptr;  // null: requested from outside the container
    Producer* producer = nullptr;        // serves it; null: unresolved, or bound to an object
    bool constructed = false;            // by this request
    std::vector<ResolveError> errors = {};
};

class CyclicDependencyException : public std::logic_error {
    using logic_error::logic_error;
};

class ResolveStack {
public:
    // A request is in progress as long as its entry exists. Throws if the consumer is already
    // waiting for another request, or if there are too many.
    class Entry {
    public:
        Entry(ResolveStack& stack, const ResolveStep& step) : stack_(stack) { stack.Push(step); }
        Entry(const Entry&) = delete;
        ~Entry() { stack_.steps_.pop_back(); }

    private:
        ResolveStack& stack_;
    };

    bool IsEmpty() const { return steps_.empty(); }
    std::string Dump() const;

private:
    void Push(const ResolveStep& step);
    std::string ChainFrom(const Producer* dependant) const;

    std::vector<const ResolveStep*> steps_;
};
