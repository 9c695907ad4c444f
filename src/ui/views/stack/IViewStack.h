// The views on the screen, one above the other.
#pragma once
#include "IViewLayer.h"

#include <iterator>

struct IViewLayerQuery {
    virtual ~IViewLayerQuery() = default;
    virtual IView* TopView() const = 0;
};

struct IViewStack;

// "for (IView& view : stack.Views())" visits the views that still exist, lowest first. Changing the
// stack in such a loop is an error; use ViewsFromTop() for that.
class ViewRange {
public:
    class Iterator {
    public:
        explicit Iterator(const IViewStack& stack);
        IView& operator*() const { return *view_; }
        Iterator& operator++();
        bool operator==(std::default_sentinel_t) const { return !view_; }

    private:
        void Find();  // the next view, from place_ on

        const IViewStack& stack_;
        unsigned changes_;
        int place_ = 0;
        IView* view_ = nullptr;
    };

    explicit ViewRange(const IViewStack& stack) : stack_(stack) {}
    Iterator begin() const { return Iterator(stack_); }
    static std::default_sentinel_t end() { return {}; }

private:
    const IViewStack& stack_;
};

struct IViewStack : IViewLayerQuery {
    // These routines end when the view has opened or closed, including its animation, and don't
    // destroy the view. For toolkit views, they end immediately, and PopView destroys the view.
    virtual Routine PushView(Ref<IView> view, Animate animate) = 0;
    virtual Routine PopView(Ref<IView> view, Animate animate) = 0;
    virtual Routine InsertViewAtBottom(Ref<IView> view, Animate animate) = 0;
    virtual void MoveViewToTop(IView& view) = 0;  // does nothing if the view isn't on the stack
    // Removes the view immediately, without an animation. Does nothing if it isn't on the stack.
    virtual void RemoveView(IView& view) = 0;

    ViewRange Views() const { return ViewRange(*this); }
    // The view that the player is dealing with: the topmost one that blocks touches and isn't an
    // IOverlayView. Tutorials and curtains, for example, don't count. Null if there is none.
    IView* ForemostView() const;
    // Returns a copy, so you can close views while you loop over it.
    std::vector<Ref<IView>> ViewsFromTop() const;
    virtual std::shared_ptr<IViewLayer> FindLayer(const IView& view) const = 0;

    virtual int Count() const = 0;
    virtual IViewLayer& GetLayerAt(int index) const = 0;  // 0 is the lowest
    virtual unsigned ChangeCount() const = 0;             // how often the stack has changed
};

// Whether it's the player's turn in this view.
bool AwaitsAnswer(const IView& view);

struct IViewStackFactory {
    virtual ~IViewStackFactory() = default;
    // The new stack shares the creators, the sorter and the events of the main stack.
    virtual std::unique_ptr<IViewStack> Create() = 0;
};
