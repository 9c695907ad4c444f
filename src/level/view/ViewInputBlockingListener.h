// Blocks the board's input while a view with BlockGameboardInput is open above it.
#pragma once
#include "board/matching/IBoardInput.h"
#include "ui/views/stack/IViewStackEvents.h"

#include <set>

// Add this to the root of each dialog that can open during a level. Otherwise, the level's clock
// goes on behind the dialog (LevelAttemptFlow::IsDialogOpen).
class BlockGameboardInput : public Component {};

// Ignores views that were opened before this object was created.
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
