// All that can be built: what modules have registered, and what came of it.
#pragma once
#include "Container.h"

#include <deque>
#include <map>
#include <string>
#include <vector>

// A system or plain class under the name that the order of building and reports use.
struct Producer {
    std::string name;
    ConstructingType constructing;
    std::vector<WantedInjection> injections;
    std::vector<ProducedType> outputs;  // in the order in which they were given

    // What it was built to, once somebody asked for it.
    enum class State { Waiting, Built, Failed } state = State::Waiting;
    void* object = nullptr;
    std::vector<void*> services;  // beside the outputs; what was empty then stays away
    double milliseconds = 0;      // in the constructor

    // The object itself, or the first of its services of that type. Null: it has none.
    void* GetInstance(TypeId type) const;
};

class Producers : public Container {
public:
    Producer* Find(std::string_view name);
    // Those that offer the type, in the order in which they were registered.
    const std::vector<Producer*>& FindProducers(TypeId type) const;
    std::deque<Producer>& GetAllProducers() { return producers_; }

protected:
    Producers() = default;
    Producers(const Producers&) = delete;
    ~Producers() = default;

private:
    Producer& AddProducer(std::string_view name, const ConstructingType& constructing,
                          std::initializer_list<WantedInjection> injections) override;
    Producer& GetProducer(std::string_view name, TypeId type) override;
    void AddOutput(Producer& producer, const ProducedType& output) override;

    std::deque<Producer> producers_;
    std::map<std::string_view, Producer*> byName_;
    std::map<TypeId, std::vector<Producer*>, TypeId::Less> byType_;
};
