#include "Producers.h"

#include "foundation/collections/contains.h"
#include "foundation/text/format.h"

#include <stdexcept>

void* Producer::GetInstance(TypeId type) const {
    if (type == constructing.type) return object;
    for (std::size_t i = 0; i < services.size(); ++i)
        if (outputs[i].type == type && services[i]) return services[i];
    return nullptr;
}

Producer* Producers::Find(std::string_view name) {
    const auto found = byName_.find(name);
    return found == byName_.end() ? nullptr : found->second;
}

const std::vector<Producer*>& Producers::FindProducers(TypeId type) const {
    static const std::vector<Producer*> none;
    const auto found = byType_.find(type);
    return found == byType_.end() ? none : found->second;
}

Producer& Producers::AddProducer(std::string_view name, const ConstructingType& constructing,
                                 std::initializer_list<WantedInjection> injections) {
    if (Find(name)) throw std::logic_error(Format("\"{0}\" is registered twice", name));
    Producer& producer =
        producers_.emplace_back(std::string(name), constructing, std::vector(injections));
    byName_[producer.name] = &producer;
    byType_[constructing.type].push_back(&producer);
    return producer;
}

Producer& Producers::GetProducer(std::string_view name, TypeId type) {
    Producer* const producer = Find(name);
    if (!producer)
        throw std::logic_error(Format("\"{0}\" must be added before it can offer anything", name));
    if (producer->constructing.type != type)
        throw std::logic_error(Format("\"{0}\" is a {1} and can't offer a member of {2}", name,
                                      producer->constructing.type.Name(), type.Name()));
    return *producer;
}

void Producers::AddOutput(Producer& producer, const ProducedType& output) {
    producer.outputs.push_back(output);
    auto& offering = byType_[output.type];
    if (!Contains(offering, &producer)) offering.push_back(&producer);
}
