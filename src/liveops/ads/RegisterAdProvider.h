// Keeps providers of ads by their priority, the highest first. Of equal ones the earlier comes
// first.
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
