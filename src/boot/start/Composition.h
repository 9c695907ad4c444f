// Makes one program of all modules, and tells what became of them.
#pragma once
#include "Modules.h"
#include "boot/di/DIContainer.h"

#include <functional>
#include <map>

struct CompositionReport {
    struct Built {
        std::string name;
        double milliseconds;  // in its constructor
    };
    std::vector<Built> built;  // in this order

    // A misspelt name stands in both.
    std::vector<std::string> missing;     // listed, and registered by nobody
    std::vector<std::string> neverBuilt;  // registered, and needed by nobody

    std::string Text() const;
};

// First all modules register, then come the bindings, then everything is built in one batch. Throws
// all errors of that together, as a ResolveException.
CompositionReport Compose(DIContainer& container, const ModuleList& modules,
                          const std::function<void(DIConfiguration&)>& bind);

// How things stand now: some modules are built later, on demand.
CompositionReport ReportOn(DIContainer& container, const ModuleList& modules);

// Times by name as JSON, with names so short that one parameter of an event holds them all:
// {"Lvs":12}
std::string ShortConstructionTimes(const std::map<std::string, int>& times);
