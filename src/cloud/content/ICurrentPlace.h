// The player's current place, and the places on the way home. New content isn't used until
// everything that these places need has been fetched.
#pragma once
#include <string>
#include <vector>

struct ICurrentPlace {
    virtual ~ICurrentPlace() = default;
    virtual std::vector<std::string> UsageContexts() const = 0;  // as in the manifest: "Wrenna"
};
