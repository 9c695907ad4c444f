// For views that bring a layer of their own kind: canvas layers refuse them.
#pragma once

struct IUIView {
    virtual ~IUIView() = default;
};
