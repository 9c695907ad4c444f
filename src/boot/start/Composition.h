// Builds all modules of the program, and reports the result.
#pragma once
#include "boot/di/DIContainer.h"

#include <map>
#include <span>

struct CompositionReport {
    struct Built {
        std::string name;
        double milliseconds;  // spent in its constructor
    };
    std::vector<Built> built;  // in the order in which they were built

    std::vector<std::string> missing;     // in the building order, but not registered
    std::vector<std::string> neverBuilt;  // registered, but never needed

    std::string Text() const;
};

using BuildingOrder = std::span<const std::string_view>;  // names of modules

// Builds modules in one batch: first those in the building order, each after everything that it
// needs, then those that offer nothing, sorted by name, because no other module requests them.
// Throws all errors together, as a ResolveException.
CompositionReport Compose(DIContainer& container, BuildingOrder order);

// Reports the current state. Some modules are only built later, when they're needed.
CompositionReport ReportOn(DIContainer& container, BuildingOrder order);

// Times by name as JSON. The names are shortened, so that all of them fit into one parameter of an
// event: {"Lvs":12}
std::string ShortConstructionTimes(const std::map<std::string, int>& times);
