// Checks the rules in RoomOrder.h: rooms SRC ROOMS
//
// ROOMS is written by the build: each line has a room and its LINKS.
#include "RoomOrder.h"

#include <fstream>
#include <iostream>
#include <sstream>
#include <stdexcept>

static Rooms ReadLinks(const char* file) {
    Rooms rooms;
    std::ifstream in(file);
    for (std::string line, room, link; std::getline(in, line);) {
        std::istringstream words(line);
        words >> room;
        for (rooms[room]; words >> link;) rooms[room].insert(link);
    }
    return rooms;
}

int main(int count, char** arguments) try {
    if (count != 3) throw std::invalid_argument("Usage: rooms SRC ROOMS");
    const auto faults = FindRoomErrors(arguments[1], ReadLinks(arguments[2]));
    for (const std::string& fault : faults) std::cerr << fault << '\n';
    return faults.empty() ? 0 : 1;
} catch (const std::exception& e) {
    std::cerr << e.what() << '\n';
    return 2;
}
