/*
 * Counts logged events by name and keeps the masked text of the latest.
 */
#include "EventHistory.h"

#include "analytics/events/PlainAnalytics.h"

void EventHistory::Add(const analytics::Event& event) {
    ++counts_[event.Name];
    latest_.push_back(ToText(event, PersonalData::Masked));
    if (latest_.size() > maxLatest) latest_.pop_front();
}
