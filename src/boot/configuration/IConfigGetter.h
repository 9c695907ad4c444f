// A module's section of the configuration, from the server or as shipped. Call Get() each time: an
// update creates a new object, and doesn't change the old one.
#pragma once
#include <memory>

template <class T> struct IConfigGetter {
    virtual ~IConfigGetter() = default;
    virtual std::shared_ptr<const T> Get() const = 0;
};
