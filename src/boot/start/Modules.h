// The list of all modules, which composes the program.
#pragma once
#include <span>
#include <string_view>
#include <vector>

class Container;

// One that isn't there yet has only its name.
struct Module {
    std::string_view name;
    void (*registers)(Container&) = nullptr;
    // What documents may name: components, records of a kind, data files, events. Once in a
    // process.
    void (*registersClasses)() = nullptr;
};

struct ModuleList {
    std::span<const Module> resolveOrder;   // built from first to last, each after what it needs
    std::span<const Module> onDemand = {};  // built when another one needs them
    std::span<const Module> standIns = {};  // plain classes, which give way to systems to come
};

extern const ModuleList gameModules;

// Without building anything.
void Register(Container& container, const ModuleList& modules);
