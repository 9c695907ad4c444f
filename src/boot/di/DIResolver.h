// Builds each module once, after everything that it needs. If something that a module needs is
// missing, neither the module nor those that depend on it are built.
#pragma once
#include "DIConfiguration.h"
#include "ResolveStack.h"
#include "foundation/events/event.h"

// All errors of a batch, in the order in which they occurred.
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
    ~DIResolver();  // destroys the modules in reverse order

    // EndResolveBatch throws all errors of the batch together, and the batch then stays open. A
    // request outside of a batch is a batch of its own.
    void BeginResolveBatch();
    void EndResolveBatch();

    // Null only in a batch that has errors.
    template <class T> T* Resolve() { return static_cast<T*>(Request({{TypeId::Of<T>()}})); }
    void Resolve(Producer& producer) {
        Request({{producer.constructing.type}, nullptr, &producer});
    }
    // Returns what this consumer would get.
    template <class T> T* ResolveIntoDependantType(const Producer& consumer) {
        return static_cast<T*>(Request({{TypeId::Of<T>()}, &consumer}));
    }

    // All modules that have been built or have failed, in the order in which that happened.
    const std::vector<Producer*>& Products() const { return products_; }
    const ResolveStack& Stack() const { return stack_; }

    Event<> ResolveBatchStarted, ResolveBatchEnded;
    Event<ResolveStep&> PreResolveStep, PostResolveStep;  // listeners may add errors

private:
    void* Request(ResolveStep step);
    void* Run(ResolveStep& step);
    void* FindService(ResolveStep& step);
    void* MakeList(ResolveStep& step, const TargetSpecification& bound);
    Producer* FindBoundProducer(ResolveStep& step, const std::string& name);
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
    std::vector<std::shared_ptr<void>> lists_;  // lists that were made for consumers
    std::vector<TypeId> typesWithDependants_;   // already built, but their dependants aren't yet
};

// Whole milliseconds spent in constructors, by name. Those that round to 0 are left out.
std::map<std::string, int> ConstructionTimes(const std::vector<Producer*>& products);
