// Where the player is, and the way home. New content may not take away what these need.
#pragma once
#include <string>
#include <vector>

struct IPresentPlace {
    virtual ~IPresentPlace() = default;
    virtual std::vector<std::string> UsageContexts() const = 0;  // of the archives: "Wrenna"
};
