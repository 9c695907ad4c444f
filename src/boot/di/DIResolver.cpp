/*
 * Turns a request for a type into a pointer to a service, building modules on the way. Request
 * opens a batch if necessary, and Run handles one step: FindService looks for a binding or a
 * candidate, and Build calls Run for each injection before Construct calls the constructor. A
 * missing service or a failed constructor is recorded in its step and yields null, which stops the
 * modules that need it. Run collects these errors for EndResolveBatch to throw.
 */
#include "DIResolver.h"

#include "foundation/collections/contains.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

namespace {
std::string TextOf(const std::vector<ResolveError>& errors) {
    static constexpr std::string_view kinds[] = {"MissingCandidatesError", "AmbiguityError",
                                                 "ProductHavingNullError", "ConstructionError",
                                                 "DuplicateInstanceError"};
    std::string text =
        Format("{0} {1} in resolver:\n", errors.size(), errors.size() == 1 ? "Error" : "Errors");
    for (const ResolveError& one : errors)
        text += Format("{0}: {1}\n{2}\n", kinds[int(one.kind)], one.message, one.stackDump);
    return text;
}
}  // namespace

// The base class is initialized first, so TextOf reads the errors before they are moved.
ResolveException::ResolveException(std::vector<ResolveError> all)
    : runtime_error(TextOf(all)), errors(std::move(all)) {}

// Build appends a module after its injections, so going backwards destroys a user before what it
// uses. A failed module has no object and is just removed. Members are destroyed after this body,
// so the lists in lists_ outlive the modules.
DIResolver::~DIResolver() {
    while (!products_.empty()) {
        Producer& last = *products_.back();
        products_.pop_back();  // so nobody can find it while it's being destroyed
        last.services.clear();
        if (last.object) last.constructing.destroy(std::exchange(last.object, nullptr));
    }
}

void DIResolver::BeginResolveBatch() {
    if (batchIsOpen_)
        throw std::logic_error("Cannot start a resolve batch within an existing batch.");
    batchIsOpen_ = true;
    ResolveBatchStarted.Raise();
}

void DIResolver::EndResolveBatch() {
    if (!batchIsOpen_) throw std::logic_error("No resolve batch to end.");
    ResolveBatchEnded.Raise();
    if (!errors_.empty()) throw ResolveException(errors_);
    batchIsOpen_ = false;
}

// A request from within a constructor finds the batch open and merely runs, so its errors are
// thrown when that batch ends.
void* DIResolver::Request(ResolveStep step) {
    const bool isBatch = !batchIsOpen_;
    if (isBatch) BeginResolveBatch();
    void* const service = Run(step);
    if (isBatch) EndResolveBatch();
    return service;
}

void* DIResolver::Run(ResolveStep& step) {
    void* service;
    {
        // The braces end this entry before ResolveDependantSystems runs, which builds dependants
        // only if the stack is empty.
        const ResolveStack::Entry inProgress(stack_, step);
        PreResolveStep.Raise(step);
        service = FindService(step);
    }
    ResolveDependantSystems(step);
    PostResolveStep.Raise(step);
    // This comes after PostResolveStep, so errors from its listeners count too. If two modules
    // lack the same type, both errors have the same kind and cause, and only the first is kept.
    for (ResolveError& error : step.errors) {
        const auto isSame = [&](const ResolveError& known) {
            return known.kind == error.kind && known.cause == error.cause;
        };
        if (std::ranges::none_of(errors_, isSame)) errors_.push_back(std::move(error));
    }
    return service;
}

void* DIResolver::FindService(ResolveStep& step) {
    if (!step.producer) {
        const TargetSpecification* const bound = configuration_.Find(
            step.wanted, step.consumer ? std::string_view(step.consumer->name) : "");
        if (bound && bound->kind == TargetSpecification::Kind::Object) return bound->object.get();
        if (bound && bound->kind == TargetSpecification::Kind::List) return MakeList(step, *bound);
        step.producer = bound ? FindBoundProducer(step, bound->producers.front()) : Choose(step);
        if (!step.producer) return nullptr;
    }
    Producer& producer = *step.producer;
    if (producer.state == Producer::State::Waiting) Build(step);
    // The cause was already recorded when the producer or one of its needs failed.
    if (producer.state == Producer::State::Failed) return nullptr;
    void* const service = producer.GetInstance(step.wanted.type);
    if (!service)
        AddError(step, ResolveError::Kind::ProductHavingNullError,
                 Format("{0} {1}", producer.name, step.wanted.type.FullName()),
                 Format("{0} is returning NULL when asked for {1}. Check that it is initialized "
                        "when constructed or built.",
                        producer.constructing.type.Name(), step.wanted.type.Name()));
    return service;
}

Producer* DIResolver::FindBoundProducer(ResolveStep& step, const std::string& name) {
    Producer* const producer = producers_.Find(name);
    if (!producer)
        AddError(
            step, ResolveError::Kind::MissingCandidatesError, name,
            Format("No candidates for {0}: there is no \"{1}\"", step.wanted.type.Name(), name));
    return producer;
}

// Returns the only candidate, or the only system among several.
Producer* DIResolver::Choose(ResolveStep& step) {
    const TypeId type = step.wanted.type;
    const std::vector<Producer*>& candidates = producers_.FindProducers(type);
    if (candidates.size() == 1) return candidates.front();
    if (candidates.empty()) {
        AddError(step, ResolveError::Kind::MissingCandidatesError, std::string(type.FullName()),
                 Format("No candidates for {0}", type.Name()));
        return nullptr;
    }
    const auto isSystem = [](const Producer* one) { return one->constructing.isSystem; };
    // With one system and two plain classes the count is 1, and the system wins. With two systems,
    // or only plain classes, it's 2 or 0, which is ambiguous.
    if (std::ranges::count_if(candidates, isSystem) == 1)
        return *std::ranges::find_if(candidates, isSystem);
    std::string names;
    for (const Producer* one : candidates) names += one->name + "\n";
    AddError(step, ResolveError::Kind::AmbiguityError, std::string(type.FullName()),
             Format("Multiple providers of {0} wanted by {1}: Possible candidates are:\n{2}",
                    type.Name(), step.consumer ? step.consumer->name : "", names));
    return nullptr;
}

void DIResolver::Build(ResolveStep& step) {
    Producer& producer = *step.producer;
    std::vector<void*> needs;
    // Goes on after a null, so that one batch reports everything that is missing.
    for (const WantedInjection& wanted : producer.injections) {
        ResolveStep need{wanted, &producer};
        needs.push_back(Run(need));
    }
    step.constructed = true;
    // This stands until the constructor returns, so after a null need or an exception the producer
    // isn't tried again. If A needs B, the nested Run has already appended B, so products_ becomes
    // B, A.
    producer.state = Producer::State::Failed;
    products_.push_back(&producer);
    if (!Contains(needs, nullptr)) Construct(step, needs);
}

void DIResolver::Construct(ResolveStep& step, const std::vector<void*>& needs) {
    Producer& producer = *step.producer;
    const double start = RealTime();
    const auto failed = [&](std::string_view what) {
        AddError(step, ResolveError::Kind::ConstructionError, producer.name,
                 Format("Caught exception in {0} :\n {1}", producer.name, what));
    };
    // The handler for cycles has to come first. Otherwise a later one would record a
    // ConstructionError, and the batch would go on.
    try {
        producer.object = producer.constructing.construct(needs.data());
        producer.state = Producer::State::Built;
    } catch (const CyclicDependencyException&) {
        throw;  // thrown by the resolver, which the constructor has called
    } catch (const std::exception& error) {
        failed(error.what());
    } catch (...) {
        failed("something that isn't a std::exception");
    }
    producer.milliseconds = (RealTime() - start) * 1000;
    // Nulls are stored too, which keeps services parallel to outputs. FindService reports one only
    // if that type is requested.
    if (producer.object)
        for (const ProducedType& output : producer.outputs)
            producer.services.push_back(output.find(producer.object, output.member));
}

void* DIResolver::MakeList(ResolveStep& step, const TargetSpecification& bound) {
    const auto consumer =
        std::make_shared<Producer>(std::string(step.wanted.type.Name()),
                                   ConstructingType{step.wanted.type, false, nullptr, nullptr});
    lists_.push_back(consumer);
    std::vector<void*> services;
    for (const std::string& name : bound.producers) {
        ResolveStep item{{bound.listed}, consumer.get(), FindBoundProducer(step, name)};
        services.push_back(item.producer ? Run(item) : nullptr);
    }
    // One missing item drops the whole list, but only after all have been tried. If no producers
    // are named, the result is an empty list, not null.
    if (Contains(services, nullptr)) return nullptr;
    return lists_.emplace_back(bound.makeList(services)).get();
}

// Builds all systems that need one of the marked types, once the outermost request is done.
void DIResolver::ResolveDependantSystems(const ResolveStep& step) {
    for (const TypeId type : configuration_.TypesNeedingDependantSystems())
        if (step.constructed && step.producer->GetInstance(type) &&
            !Contains(typesWithDependants_, type))
            typesWithDependants_.push_back(type);
    if (!stack_.IsEmpty()) return;
    // The types are taken out before the loop, because each Run comes back to this function with
    // an empty stack and would otherwise start on them again.
    for (const TypeId type : std::exchange(typesWithDependants_, {}))
        for (Producer& one : producers_.GetAllProducers())
            if (one.constructing.isSystem &&
                Contains(one.injections, type, &WantedInjection::type)) {
                ResolveStep dependant{{one.constructing.type}, nullptr, &one};
                Run(dependant);
            }
}

void DIResolver::AddError(ResolveStep& step, ResolveError::Kind kind, std::string cause,
                          std::string message) {
    step.errors.push_back({kind, std::move(cause), std::move(message), stack_.Dump()});
}

std::map<std::string, int> ConstructionTimes(const std::vector<Producer*>& products) {
    std::map<std::string, int> times;
    // For "Boot.LivesBuilder" and 1.6 ms the entry is "LivesBuilder" with 2. Without a dot, rfind
    // gives npos, and adding 1 wraps to 0, so the whole name is kept. If two names end alike, the
    // later one replaces the earlier.
    for (const Producer* one : products)
        if (const int rounded = int(std::lrint(one->milliseconds)); rounded > 0)
            times[one->name.substr(one->name.rfind('.') + 1)] = rounded;
    return times;
}
