// A view for one moment of the story. It stays until it wants to close.
#pragma once
#include "ui/views/stack/IView.h"

struct IStoryView : IView {
    virtual bool ShouldClose() const = 0;  // asked in each frame
};
