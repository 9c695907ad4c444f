// A value that is set from outside the board, for example by a view. During a replay, only the
// recorded value counts. So each input needs an action in LevelRecordingActions.cpp and a first
// value in LevelRecordingPlayer.cpp; otherwise, replays use the value of the view.
#pragma once
#include "foundation/events/event.h"

#include <optional>

template <class T> class ReplayableInput {
public:
    void Set(const T& value) {
        if (value_ == value) return;
        value_ = value;
        if (!recorded_) Changed.Raise();
    }

    void SetRecorded(const T& value) { recorded_.emplace(value); }
    const T& Get() const { return recorded_ ? *recorded_ : value_; }

    Event<> Changed;  // not raised during a replay

private:
    T value_{};
    std::optional<T> recorded_;
};
