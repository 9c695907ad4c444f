// Everything that modules have registered, and what was built from it.
#pragma once
#include "Container.h"

#include <deque>
#include <map>
#include <string>
#include <vector>

// A system or a plain class. Its name is used in the building order and in reports.
struct Producer {
    std::string name;
    ConstructingType constructing;
    std::vector<WantedInjection> injections;
    std::vector<ProducedType> outputs;  // in the order in which they were added

    // Waiting means that it hasn't been built yet.
    enum class State { Waiting, Built, Failed } state = State::Waiting;
    void* object = nullptr;
    std::vector<void*> services;  // one for each output; null if it was empty when built
    double milliseconds = 0;      // spent in the constructor

    // Returns the object itself, or its first service of this type. Null if it has none.
    void* GetInstance(TypeId type) const;
};

class Producers : public Container {
public:
    Producer* Find(std::string_view name);
    // All producers that offer this type, in the order in which they were registered.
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
