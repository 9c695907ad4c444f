/*
 * Keeps toggle providers under the ids declared for their classes, so that a button can find one
 * by a string. A class needs its entry in ToggleDataProviderIds before one of its objects is
 * added.
 */
#include "ToggleDataProviderRegistry.h"

#include "foundation/records/type_name.h"

#include <algorithm>
#include <stdexcept>

const std::string* ToggleDataProviderIds::Find(const IToggleDataProvider& provider) {
    // For a polymorphic object typeid gives the concrete class, which is the key that
    // Add<Provider> used.
    const auto found = all_.find(typeid(provider));
    return found == all_.end() ? nullptr : &found->second;
}

void ToggleDataProviderRegistry::AddDataProvider(IToggleDataProvider& dataProvider) {
    const std::string* const id = ToggleDataProviderIds::Find(dataProvider);
    if (!id)
        throw std::logic_error("Could not get toggle data provider attribute from " +
                               NameOf(typeid(dataProvider)));
    if (TryGetDataProvider(*id))
        throw std::logic_error(*id + " already added to ToggleDataProviderRegistry");
    all_.push_back({*id, &dataProvider});
}

IToggleDataProvider* ToggleDataProviderRegistry::TryGetDataProvider(const std::string& id) const {
    const auto found = std::ranges::find(all_, id, &Entry::id);
    return found == all_.end() ? nullptr : found->provider;
}
