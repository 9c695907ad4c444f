// Slots for small pieces of state on this device: a string or a record each.
#pragma once
#include <string>
#include <string_view>

struct ILocalStorageString {
    virtual ~ILocalStorageString() = default;
    virtual void Save(std::string_view data) = 0;
    virtual std::string Load() const = 0;  // empty if there is none
    virtual bool Exists() const = 0;
    virtual void Delete() = 0;
};

template <class T> struct ILocalStorageObject {
    virtual ~ILocalStorageObject() = default;
    virtual void Save(const T& data) = 0;
    virtual T Load() const = 0;  // a new one if there is none or it can't be read
    virtual bool Exists() const = 0;
    virtual void Delete() = 0;
};
