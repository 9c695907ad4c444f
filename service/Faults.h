// What goes wrong on purpose, as it does in the real world.
#pragma once
#include "WebServer.h"

#include <map>
#include <optional>

class Json;

class Faults {
public:
    // HOW for the requests to a path or to "*": "-18", "500", "lost", "cut", "odd" or "normal", and
    // for how many of them. Gives what is wrong with that, or nothing.
    std::string Set(const std::string& path, const std::string& how, std::optional<int> times);

    // For the next request to this path; empty where all goes well. A number from 100 on is a
    // status, else it is a return code.
    std::string Take(const std::string& path);

    // Members that nobody knows, and null where lists were.
    static std::string MadeOdd(const std::string& answer);

    // Path, HOW and what is left of it.
    std::vector<std::vector<std::string>> Rows() const;

private:
    struct Fault {
        std::string how;
        int left = 0;  // below 0: for ever
    };
    std::map<std::string, Fault> faults_;
};
