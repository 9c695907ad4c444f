// Makes requests fail on purpose, as they do in the real world.
#pragma once
#include "WebServer.h"

#include <map>
#include <optional>

class Json;

class Faults {
public:
    // Changes the answers to a path, or to all with "*". how is a return code such as "-18", a
    // status such as "500", "lost" (no answer), "cut" (half of it), "odd" (unknown members) or
    // "normal". times is the number of answers to change; without it there is no limit. Returns an
    // error message, or an empty string.
    std::string Set(const std::string& path, const std::string& how, std::optional<int> times);

    // Counts an answer to this path, and returns what must be wrong with it; empty if nothing.
    // Numbers from 100 on are HTTP statuses, others are return codes.
    std::string TakeFault(const std::string& path);

    // Adds unknown members, and puts null in place of lists.
    static std::string Distort(const std::string& answer);

    // For the page: each path, its fault, and how often it still occurs.
    std::vector<std::vector<std::string>> Rows() const;

private:
    struct Fault {
        std::string effect;
        int left = 0;  // answers still to change; below 0: no limit
    };
    std::map<std::string, Fault> faults_;
};
