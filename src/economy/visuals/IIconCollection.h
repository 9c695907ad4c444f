// Finds the icon of an item by its key, or by the text of its id.
#pragma once
#include <string_view>

struct Picture;

struct IIconCollection {
    virtual ~IIconCollection() = default;
    virtual const Picture* FindIcon(std::string_view id) const = 0;  // or null
};
