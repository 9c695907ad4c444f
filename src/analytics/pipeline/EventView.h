// The list of events in a panel, the newest on top.
#pragma once
#include "analytics/events/EventMembers.h"
#include "foundation/events/event.h"

#include <deque>

// An entry that can be folded. Personal data is masked.
class EventEntryElement {
public:
    EventEntryElement(const analytics::Event& loggedEvent, int count);

    const std::string& Title() const { return title_; }
    const std::vector<std::string>& Lines() const { return lines_; }
    void Draw() const;

private:
    std::string title_;
    std::vector<std::string> lines_;
};

class EventView {
public:
    static constexpr std::size_t maxEntries = 250;

    void SetEventCount(int eventCount);
    void AddEvent(const analytics::Event& loggedEvent, int eventCount);
    void HideCloseButton() { hasCloseButton_ = false; }
    void Draw();  // in a panel

    const std::string& EventCountLabel() const { return eventCountLabel_; }
    const std::deque<EventEntryElement>& EventList() const { return eventList_; }
    Event<> OnClose;  // the close button was pressed

private:
    std::string eventCountLabel_;
    std::deque<EventEntryElement> eventList_;
    bool hasCloseButton_ = true;
};
