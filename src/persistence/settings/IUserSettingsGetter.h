// A module's own section of the player's document.
#pragma once
#include <memory>

template <class T> struct IUserSettingsGetter {
    virtual ~IUserSettingsGetter() = default;
    // Ask each time: a restored backup brings another object.
    virtual std::shared_ptr<T> Get() const = 0;
};
