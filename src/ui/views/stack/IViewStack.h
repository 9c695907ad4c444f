// The views on the screen, one above the other.
#pragma once
#include "IViewLayer.h"

#include <iterator>

struct IViewLayerQuery {
    virtual ~IViewLayerQuery() = default;
    virtual IView* TopView() const = 0;
};

struct IViewStack;

// for (IView& view : stack.Views()): from below, and only those that are still there. Changing the
// stack meanwhile is an error; whoever wants that walks over ViewsFromTop().
class ViewWalk {
public:
    class Iterator {
    public:
        explicit Iterator(const IViewStack& stack);
        IView& operator*() const { return *view_; }
        Iterator& operator++();
        bool operator==(std::default_sentinel_t) const { return !view_; }

    private:
        void Find();  // the next one, from its place on

        const IViewStack& stack_;
        unsigned changes_;
        int place_ = 0;
        IView* view_ = nullptr;
    };

    explicit ViewWalk(const IViewStack& stack) : stack_(stack) {}
    Iterator begin() const { return Iterator(stack_); }
    static std::default_sentinel_t end() { return {}; }

private:
    const IViewStack& stack_;
};

struct IViewStack : IViewLayerQuery {
    // Each ends when the view has arrived or gone, with its animation. None of them destroys it.
    virtual Routine PushView(Ref<IView> view, Animate animate) = 0;
    virtual Routine PopView(Ref<IView> view, Animate animate) = 0;
    virtual Routine InsertViewAtBottom(Ref<IView> view, Animate animate) = 0;
    virtual void MoveViewToTop(IView& view) = 0;  // if it is there
    // For those who can't wait: it has gone when this returns. Nothing if it isn't there.
    virtual void RemoveView(IView& view) = 0;

    ViewWalk Views() const { return ViewWalk(*this); }
    // What the player has before him: the top one but for tutorials, curtains and others that leave
    // touches to what lies below them.
    IView* ForemostView() const;
    // A copy: the views may be closed while one walks over it.
    std::vector<Ref<IView>> ViewsFromTop() const;
    virtual std::shared_ptr<IViewLayer> FindLayer(const IView& view) const = 0;

    virtual int Count() const = 0;
    virtual IViewLayer& GetLayerAt(int index) const = 0;  // 0 is the lowest
    virtual unsigned Changes() const = 0;                 // counts them
};

// Whether the player is the next to do something there.
bool AwaitsAnswer(const IView& view);

struct IViewStackFactory {
    virtual ~IViewStackFactory() = default;
    // It shares the creators, the sorter and the events of the main stack.
    virtual std::unique_ptr<IViewStack> Create() = 0;
};
