// Where the player is. New content may not take away what this place needs.
#pragma once
#include <string>
#include <vector>

struct IPresentPlace {
    virtual ~IPresentPlace() = default;
    virtual std::vector<std::string> UsageContexts() const = 0;  // of the archives: "Wrenna"
};
