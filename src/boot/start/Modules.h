// The modules of the program.
#pragma once
#include <string_view>
#include <vector>

class Container;

// The names of modules whose place in the order matters.
extern const std::vector<std::string_view> buildingOrder;

// Calls the Register functions of all rooms, without building any module. This function is
// generated: see room.cmake.
void RegisterRooms(Container& c);
