// A view for one moment of the story. It stays until ShouldClose returns true.
#pragma once
#include "ui/views/stack/IView.h"

struct IStoryView : IView {
    virtual bool ShouldClose() const = 0;  // called in each frame
};
