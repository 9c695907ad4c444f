// Writes all that the outside service tells to the log, while somebody wants to read it.
#pragma once
#include "MedvaneEvents.h"

class MedvaneAdEventsLogger {
public:
    explicit MedvaneAdEventsLogger(MedvaneEvents& events);
    static std::string TextOf(const MedvaneEvent& event);  // empty: nothing to tell

private:
    bool isOn_ = false;
    const Connection heard_;
    const std::shared_ptr<void> panel_;
};
