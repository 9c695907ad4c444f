// What somebody who isn't part of the board wants of it. While a recording is played, nobody else
// has a say.
#pragma once
#include "foundation/events/event.h"

#include <optional>

template <class T> class FromOutside {
public:
    void Set(const T& value) {
        if (value_ == value) return;
        value_ = value;
        if (!recorded_) Changed.Raise();
    }

    void SetRecorded(const T& value) { recorded_.emplace(value); }
    const T& Get() const { return recorded_ ? *recorded_ : value_; }

    Event<> Changed;  // by those outside

private:
    T value_{};
    std::optional<T> recorded_;
};
