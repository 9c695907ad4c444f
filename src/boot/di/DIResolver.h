// Builds modules: each once, depth first, after all that it needs. Whoever lacks something isn't
// built, nor is who needs it.
#pragma once
#include "DIConfiguration.h"
#include "ResolveStack.h"
#include "foundation/events/event.h"

// All errors of a batch, in the order in which they were met.
class ResolveException : public std::runtime_error {
public:
    explicit ResolveException(std::vector<ResolveError> all);
    std::vector<ResolveError> errors;
};

class DIResolver {
public:
    DIResolver(Producers& producers, const DIConfiguration& configuration)
        : producers_(producers), configuration_(configuration) {}
    DIResolver(const DIResolver&) = delete;
    ~DIResolver();  // ends the modules, last built first

    // Errors wait for the end of the batch and are thrown there together; the batch then stays
    // open. A request outside is a batch of its own.
    void BeginResolveBatch();
    void EndResolveBatch();

    // None only in a batch that has errors.
    template <class T> T* Resolve() { return static_cast<T*>(Request({{TypeId::Of<T>()}})); }
    void Resolve(Producer& producer) {
        Request({{producer.constructing.type}, nullptr, &producer});
    }
    // What this consumer would get.
    template <class T> T* ResolveIntoDependantType(const Producer& consumer) {
        return static_cast<T*>(Request({{TypeId::Of<T>()}, &consumer}));
    }

    // All that was to be built, also in vain, in the order in which that ended.
    const std::vector<Producer*>& Products() const { return products_; }
    const ResolveStack& Stack() const { return stack_; }

    Event<> ResolveBatchStarted, ResolveBatchEnded;
    Event<ResolveStep&> PreResolveStep, PostResolveStep;  // listeners may add errors

private:
    void* Request(ResolveStep step);
    void* Run(ResolveStep& step);
    void* Serve(ResolveStep& step);
    void* MakeList(ResolveStep& step, const TargetSpecification& bound);
    Producer* Redirected(ResolveStep& step, const std::string& name);
    Producer* Choose(ResolveStep& step);
    void Build(ResolveStep& step);
    void Construct(ResolveStep& step, const std::vector<void*>& needs);
    void ResolveDependantSystems(const ResolveStep& step);
    void AddError(ResolveStep& step, ResolveError::Kind kind, std::string cause,
                  std::string message);

    Producers& producers_;
    const DIConfiguration& configuration_;
    ResolveStack stack_;
    bool batchIsOpen_ = false;
    std::vector<ResolveError> errors_;  // of the open batch
    std::vector<Producer*> products_;
    std::vector<std::shared_ptr<void>> kept_;  // lists that were made for consumers
    std::vector<TypeId> typesWithDependants_;  // built, and their dependants not yet
};

// Whole milliseconds spent in constructors, by name. Those that round to 0 are left out.
std::map<std::string, int> ConstructionTimes(const std::vector<Producer*>& products);
