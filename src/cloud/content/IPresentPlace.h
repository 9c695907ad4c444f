// The player's current place, and the way home. New content isn't used until it has everything that
// these need.
#pragma once
#include <string>
#include <vector>

struct IPresentPlace {
    virtual ~IPresentPlace() = default;
    virtual std::vector<std::string> UsageContexts() const = 0;  // as in the manifest: "Wrenna"
};
