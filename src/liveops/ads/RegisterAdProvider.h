// Keeps a list of ad providers sorted by priority, the highest first. Providers with the same
// priority stay in the order in which they were registered.
#pragma once
#include "foundation/collections/contains.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

template <class Provider>
void RegisterAdProvider(std::vector<Provider*>& providers, Provider& provider) {
    if (Contains(providers, &provider))
        throw std::logic_error(Format("Provider {0} already registered", NameOf(typeid(provider))));
    providers.push_back(&provider);
    std::ranges::stable_sort(providers, std::greater(), &Provider::Priority);
}
