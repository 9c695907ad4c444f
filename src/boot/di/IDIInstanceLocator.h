// Finds services after the start, among the modules that have been built.
#pragma once
#include "TypeId.h"

struct IDIInstanceLocator {
    virtual ~IDIInstanceLocator() = default;

    // Returns the service of the module that was built first. Throws if there is none.
    template <class T> T& Get() const { return *static_cast<T*>(Get(TypeId::Of<T>())); }

    // Calls a function with the services that it takes.
    template <class Result, class... Services> Result Call(Result (*function)(Services&...)) const {
        return function(Get<Services>()...);
    }

    virtual std::size_t Count() const = 0;

private:
    virtual void* Get(TypeId type) const = 0;
};
