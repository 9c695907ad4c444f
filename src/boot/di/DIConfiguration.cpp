/*
 * Keeps the bindings of each type in the order in which they were added, and picks one for a
 * request. Find searches twice, for the bindings of all consumers and for those of this consumer,
 * and then compares the two results.
 */
#include "DIConfiguration.h"

#include "foundation/text/format.h"

#include <ranges>
#include <stdexcept>

void DIConfiguration::Set(const WantedInjection& wanted, const std::string& consumer,
                          TargetSpecification specification) {
    // FindService returns a bound object without recording an error, so a null would reach the
    // consumer unnoticed.
    if (specification.kind == TargetSpecification::Kind::Object && !specification.object)
        throw std::invalid_argument(
            Format("There is no object to inject as {0}", wanted.type.Name()));
    bindings_[wanted.type].push_back(
        {consumer, std::string(wanted.label), std::move(specification)});
}

const TargetSpecification* DIConfiguration::Find(const WantedInjection& wanted,
                                                 std::string_view consumer) const {
    const auto found = bindings_.find(wanted.type);
    if (found == bindings_.end()) return nullptr;
    const TargetSpecification* const forAll = FindIn(found->second, {}, wanted.label);
    const TargetSpecification* const own =
        consumer.empty() ? nullptr : FindIn(found->second, consumer, wanted.label);
    if (!own || !forAll) return own ? own : forAll;
    // Object is 0 and Producer is 2, so an object for all beats a consumer's own producer. Equal
    // kinds fail this test, and the consumer's own wins.
    return forAll->kind < own->kind ? forAll : own;
}

// The latest binding wins, but a binding with this label wins over those without a label.
const TargetSpecification* DIConfiguration::FindIn(const std::vector<Binding>& bindings,
                                                   std::string_view consumer,
                                                   std::string_view label) {
    const TargetSpecification* unlabelled = nullptr;
    for (const Binding& one : bindings | std::views::reverse) {
        if (one.consumer != consumer) continue;
        if (one.label == label) return &one.specification;
        if (one.label.empty() && !unlabelled) unlabelled = &one.specification;
    }
    return unlabelled;
}
