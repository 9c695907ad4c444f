// A module's own section of the player's document.
#pragma once
#include <memory>

template <class T> struct IUserSettingsGetter {
    virtual ~IUserSettingsGetter() = default;
    // Don't keep the result: restoring a backup creates another object.
    virtual std::shared_ptr<T> Get() const = 0;
};
