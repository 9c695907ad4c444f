// What the program is made of.
#pragma once
#include <string_view>
#include <vector>

class Container;

// The names of modules whose turn matters.
extern const std::vector<std::string_view> buildingOrder;

// Lets each room tell what it has, without building anything. The build writes it, see room.cmake.
void RegisterRooms(Container& c);
