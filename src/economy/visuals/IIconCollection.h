// Finds the icon of an item by its key. Only an IconVisualsFactory asks: all others show items
// with a GameItemWidget, which knows those of every domain.
#pragma once
#include <string_view>

struct Picture;

struct IIconCollection {
    virtual ~IIconCollection() = default;
    virtual const Picture* FindIcon(std::string_view id) const = 0;  // or null
};
