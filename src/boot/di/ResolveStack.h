// The requests in progress. Modules that need each other are found here.
#pragma once
#include "Producers.h"

#include <stdexcept>

// Something that went wrong while a module was being built. The others still are, so that one start
// tells of all.
struct ResolveError {
    enum class Kind {
        MissingCandidatesError,
        AmbiguityError,
        ProductHavingNullError,
        ConstructionError,
        DuplicateInstanceError
    } kind;
    std::string cause;  // told once, whoever else runs into it
    std::string message;
    std::string stackDump;
};

// One request and what came of it.
struct ResolveStep {
    WantedInjection wanted;
    const Producer* consumer = nullptr;  // none: asked from outside
    Producer* producer = nullptr;        // that serves it; none: unresolved, or bound to an object
    bool constructed = false;            // by this very request
    std::vector<ResolveError> errors = {};
};

class CyclicDependencyException : public std::logic_error {
    using logic_error::logic_error;
};

class ResolveStack {
public:
    // A request is in progress while its entry lives. Throws if its consumer still waits for
    // another one, and when it gets too deep.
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
