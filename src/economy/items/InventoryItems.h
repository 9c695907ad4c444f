// Names the items that there are, for whoever offers them for choice. One module provides them.
#pragma once
#include <string>
#include <vector>

struct InventoryItems {
    using Provider = std::vector<std::string> (*)();

    static void ProvidedBy(Provider provider);
    static std::vector<std::string> All();  // throws when nobody or more than one provides them

    static inline std::vector<Provider> providers;
};
