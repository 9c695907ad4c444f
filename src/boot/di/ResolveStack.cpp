#include "ResolveStack.h"

#include "foundation/collections/contains.h"
#include "foundation/text/format.h"

#include <algorithm>

namespace {
constexpr int maximumDepth = 100;

std::string_view NameOf(const Producer* consumer) {
    return consumer ? std::string_view(consumer->name) : "(asked from outside)";
}
}  // namespace

void ResolveStack::Push(const ResolveStep& step) {
    if (Contains(steps_, step.consumer, &ResolveStep::consumer))
        throw CyclicDependencyException(ChainFrom(step.consumer) + "\n" + Dump());
    if (steps_.size() > maximumDepth)
        throw std::overflow_error(
            Format("Dependency depth exceeded {0}. Suspicious behavior.", maximumDepth));
    steps_.push_back(&step);
}

std::string ResolveStack::Dump() const {
    std::string text = "--Resolve Stack--:\n";
    for (auto i = steps_.rbegin(); i != steps_.rend(); ++i) {
        const ResolveStep& step = **i;
        const std::string_view producer =
            step.producer ? std::string_view(step.producer->name) : "<unresolved>";
        text += step.consumer ? Format("{0} [{1} {2}] <-- {3}\n", step.consumer->name,
                                       step.wanted.type.FullName(), step.wanted.label, producer)
                              : Format("Resolving {0}\n", producer);
    }
    return text;
}

// "A --> B --> A" for two modules that need each other.
std::string ResolveStack::ChainFrom(const Producer* dependant) const {
    std::string chain;
    auto step = std::ranges::find(steps_, dependant, &ResolveStep::consumer);
    for (; step != steps_.end(); ++step) chain += Format("{0} --> ", NameOf((*step)->consumer));
    return chain + std::string(NameOf(dependant));
}
