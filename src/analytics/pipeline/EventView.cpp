/*
 * Draws a counter, an optional close button and a list of folded entries. Each entry turns its
 * event into text once, when it's added, so drawing needs neither the event nor any formatting.
 */
#include "EventView.h"

#include "engine/panels/panels.h"
#include "foundation/text/format.h"

// The number in the title tells events of the same name apart.
EventEntryElement::EventEntryElement(const analytics::Event& loggedEvent, int count)
    : title_(Format("{0} - {1}", count, loggedEvent.Name)) {
    const auto add = [this](const char* kind, const std::vector<analytics::Parameter>& parameters) {
        lines_.emplace_back(kind);
        for (const analytics::Parameter& one : parameters)
            lines_.push_back(
                Format("{0} = {1}", one.Id, one.IsPersonal ? "***" : ToText(one.Value)));
    };
    add("Encoded:", loggedEvent.EncodedParameters);
    add("Named:", loggedEvent.NamedParameters);
}

void EventEntryElement::Draw() const {
    if (!Panels::CollapsingSection(title_)) return;
    for (const std::string& line : lines_) Panels::Text(line);
}

void EventView::SetEventCount(int eventCount) {
    eventCountLabel_ = Format("Events: {0}", eventCount);
}

void EventView::AddEvent(const analytics::Event& loggedEvent, int eventCount) {
    eventList_.emplace_front(loggedEvent, eventCount);
    // Only the list is limited, not the numbering: the 251st entry pushes out number 1.
    if (eventList_.size() > maxEntries) eventList_.pop_back();
}

void EventView::Draw() {
    Panels::Text(eventCountLabel_);
    if (hasCloseButton_) {
        Panels::SameLine();
        // Returns at once, so the entries aren't drawn after the button was pressed.
        if (Panels::Button("Close")) return OnClose.Raise();
    }
    for (const EventEntryElement& entry : eventList_) entry.Draw();
}
