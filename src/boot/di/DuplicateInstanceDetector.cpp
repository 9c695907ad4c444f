#include "DuplicateInstanceDetector.h"

#include "foundation/text/format.h"

DuplicateInstanceDetector::DuplicateInstanceDetector(DIResolver& resolver)
    : resolver_(resolver),
      connection_(
          resolver.PostResolveStep.Connect([this](ResolveStep& step) { AfterStep(step); })) {}

void DuplicateInstanceDetector::AfterStep(ResolveStep& step) {
    if (!step.constructed) return;
    const Producer& producer = *step.producer;
    for (std::size_t i = 0; i < producer.services.size(); ++i)
        if (producer.services[i]) Record(producer.outputs[i].type, step);
}

void DuplicateInstanceDetector::Record(TypeId type, ResolveStep& step) {
    const Producer* const first = first_.try_emplace(type, step.producer).first->second;
    if (first == step.producer) return;
    step.errors.push_back(
        {ResolveError::Kind::DuplicateInstanceError,
         Format("{0} {1}", type.FullName(), step.producer->name),
         Format("{0} created twice. First created resolving {1}. (Are we injecting/configuring "
                "concrete types?)",
                type.Name(), first->constructing.type.Name()),
         resolver_.Stack().Dump()});
}
