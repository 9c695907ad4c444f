// Lists the keys of all inventory items, for tools that offer a choice of them.
#pragma once
#include <string>
#include <vector>

struct InventoryItems {
    using Provider = std::vector<std::string> (*)();

    static void AddProvider(Provider provider);
    static std::vector<std::string> All();  // throws unless exactly one module provides the list

    static inline std::vector<Provider> providers;
};
