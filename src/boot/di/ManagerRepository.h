// The managers of programs that are built without the container, by type. There is one map for the
// whole process. The game uses the container, so its map stays empty.
#pragma once
#include "TypeId.h"

#include <map>

// A manager that is notified when all managers exist.
struct IManager {
    virtual ~IManager() = default;
    virtual void ManagersConstructed() = 0;
};

class ManagerRepository {
public:
    ManagerRepository() { managers.clear(); }

    // Throws if there already is a manager of this type.
    template <class T> static T& Register(T& manager, TypeId type = TypeId::Of<T>()) {
        IManager* toTell = nullptr;
        if constexpr (std::is_base_of_v<IManager, T>) toTell = &manager;
        Add(type, &manager, toTell);
        return manager;
    }
    static void Add(TypeId type, void* manager, IManager* toTell);

    template <class T> static T& Get() { return *static_cast<T*>(Find(TypeId::Of<T>())); }
    template <class T> static bool Has() { return managers.contains(TypeId::Of<T>()); }

    static void SetupManagers();

private:
    struct Entry {
        void* manager;
        IManager* toNotify;
    };
    static void* Find(TypeId type);
    static inline std::map<TypeId, Entry, TypeId::Less> managers;
};
