// Builds a program's modules in an order that it finds out by itself.
#pragma once
#include "ManagerRepository.h"
#include "TypeId.h"

#include <functional>
#include <typeinfo>
#include <vector>

// An object, and all types by which it can be requested, starting with the declared one. The object
// is null if the composer left the member empty.
struct BuildResult {
    struct View {
        TypeId type;
        void* object;
    };
    std::vector<View> views;
    IManager* manager = nullptr;
    const std::type_info* actual = nullptr;  // the object's own type

    template <class T, class... Interfaces> static BuildResult Of(T& object) {
        return OfPointer<T, Interfaces...>(&object);
    }
    template <class T, class... Interfaces> static BuildResult OfPointer(T* object) {
        BuildResult result{{{TypeId::Of<T>(), object},
                            {TypeId::Of<Interfaces>(), static_cast<Interfaces*>(object)}...}};
        if constexpr (std::is_base_of_v<IManager, T>) result.manager = object;
        result.actual = object ? &typeid(*object) : &typeid(T);
        return result;
    }
};

struct IAutomaticBootstrapper {
    virtual ~IAutomaticBootstrapper() = default;
    virtual std::vector<BuildResult> Boot(std::function<void(float)> onProgress) = 0;
};
