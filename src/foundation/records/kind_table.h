// Everything known about the registered classes, for code that lists them.
#pragma once
#include "kinds.h"

#include <atomic>
#include <deque>
#include <map>
#include <typeindex>
#include <vector>

struct KindClass {
    const KindTable::Entries* kind;
    std::string id;
    const std::type_info* type;
    KindTable::Make make;
    MemberNote note;
    const char* file;  // where it was registered
    std::vector<const std::type_info*> interfaces;
};

struct KindTable::Entries {
    const KindClass* Find(std::string_view id) const;
    const KindClass* Find(const std::type_info& type) const;

    const std::type_info* base;
    const MemberType* members;      // of the base; null if it describes none
    void (*destroy)(void* object);  // deletes an object created by "make"
    std::deque<KindClass> classes;  // in the order of registration
    std::map<std::string, const KindClass*, std::less<>> byId;
    std::map<std::type_index, const KindClass*> byType;
    mutable std::atomic<bool> isUsed = false;
};

// The classes of all kinds, in the order of registration.
const std::vector<const KindClass*>& AllKindClasses();
