// A section of the configuration that a test can change: given->Enabled = false.
#pragma once
#include "boot/configuration/IConfigGetter.h"

template <class T> struct GivenConfig : IConfigGetter<T> {
    std::shared_ptr<const T> Get() const override { return section; }
    T* operator->() const { return section.get(); }
    const std::shared_ptr<T> section = std::make_shared<T>();
};
