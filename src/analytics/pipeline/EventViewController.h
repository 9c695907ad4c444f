// Shows each event as it is logged, from Show to Close.
#pragma once
#include "EventView.h"

#include <memory>

struct IAnalytics;

class EventViewController {
public:
    EventViewController(EventView& view, IAnalytics& analytics)
        : view_(view), analytics_(analytics) {}

    void Show();
    void Close();
    void HideCloseButton() { view_.HideCloseButton(); }
    bool IsShown() const { return isShown_; }
    Event<> OnClose;

private:
    void AddEvent(const analytics::Event& loggedEvent);

    EventView& view_;
    IAnalytics& analytics_;
    int eventCount_ = 0;
    bool isShown_ = false;
    Connection eventLogged_, viewCloses_;
};

// The panel for developers. It starts listening when it's first opened.
class EventPanel {
public:
    explicit EventPanel(IAnalytics& analytics);

private:
    void Draw();

    EventView view_;
    EventViewController controller_;
    bool wasOpened_ = false;
    std::shared_ptr<void> panel_;
};
