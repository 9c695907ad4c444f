// Finds the icon of an item by its key. Meant only for IconVisualsFactory: to show an item, use a
// GameItemWidget, which can show those of every domain.
#pragma once
#include <string_view>

struct Picture;

struct IIconCollection {
    virtual ~IIconCollection() = default;
    virtual const Picture* FindIcon(std::string_view id) const = 0;  // or null
};
