// Makes one program of all modules, and tells what became of them.
#pragma once
#include "boot/di/DIContainer.h"

#include <map>
#include <span>

struct CompositionReport {
    struct Built {
        std::string name;
        double milliseconds;  // in its constructor
    };
    std::vector<Built> built;  // in this order

    std::vector<std::string> missing;     // in the order, and registered by nobody
    std::vector<std::string> neverBuilt;  // registered, and needed by nobody

    std::string Text() const;
};

using BuildingOrder = std::span<const std::string_view>;  // names of modules

// Builds what was registered in one batch: what the order names, each after all that it needs; then
// by name what offers nothing, for nobody could ask for it. Throws all errors of that together, as
// a ResolveException.
CompositionReport Compose(DIContainer& container, BuildingOrder order);

// How things stand now: some modules are built later, on demand.
CompositionReport ReportOn(DIContainer& container, BuildingOrder order);

// Times by name as JSON, with names so short that one parameter of an event holds them all:
// {"Lvs":12}
std::string ShortConstructionTimes(const std::map<std::string, int>& times);
