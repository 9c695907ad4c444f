// Keeps players from the board while a view stands above it that says so.
#pragma once
#include "board/matching/IBoardInput.h"
#include "ui/views/stack/IViewStackEvents.h"

#include <set>

// Written on the root of such a view.
class BlockGameboardInput : public Component {};

// Views that stood there before it don't count.
class ViewInputBlockingListener : public IInputBlockingSystem {
public:
    explicit ViewInputBlockingListener(IViewPresentationEvents& viewStackEvents)
        : shown_(viewStackEvents.ViewWillShow.Connect([this](IView& view) {
              if (view.Root().Find<BlockGameboardInput>()) blockingViews_.insert(&view);
          })),
          hidden_(viewStackEvents.ViewDidHide.Connect(
              [this](IView& view) { blockingViews_.erase(&view); })) {}

    bool IsBlockingInput() const override { return !blockingViews_.empty(); }

private:
    std::set<const IView*> blockingViews_;
    const Connection shown_, hidden_;
};
