// Logs the events of the outside service if a developer has switched this on in the panel.
#pragma once
#include "MedvaneEvents.h"

class MedvaneAdEventsLogger {
public:
    explicit MedvaneAdEventsLogger(MedvaneEvents& events);
    static std::string TextOf(const MedvaneEvent& event);  // empty: not logged

private:
    bool isOn_ = false;
    const Connection eventReceived_;
    const std::shared_ptr<void> panel_;
};
