#include "InventoryItems.h"

#include "foundation/collections/contains.h"

#include <stdexcept>

// Tests start several programs in one process, so the same provider may be added again.
void InventoryItems::AddProvider(Provider provider) {
    if (!Contains(providers, provider)) providers.push_back(provider);
}

std::vector<std::string> InventoryItems::All() {
    if (providers.empty())
        throw std::logic_error(
            "Found no usage of InventoryItemProviderAttribute. Please use this attribute on a "
            "static method returning List<string> representing list of inventory item ids.");
    if (providers.size() > 1)
        throw std::logic_error(
            "Found more than one usage of InventoryItemProviderAttribute. Cannot determine which "
            "one to use. Make sure there is only one user of this attribute.");
    return providers.front()();
}
