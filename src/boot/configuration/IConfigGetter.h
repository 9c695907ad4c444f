// The settings of a module as the server or the build gives them. Ask each time: an update brings a
// new object, and who keeps the old one keeps it as it was.
#pragma once
#include <memory>

template <class T> struct IConfigGetter {
    virtual ~IConfigGetter() = default;
    virtual std::shared_ptr<const T> Get() const = 0;
};
