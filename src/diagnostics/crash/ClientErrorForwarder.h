// Forwards client errors from analytics to the monitoring.
#pragma once
#include "foundation/events/event.h"

struct IAnalytics;
struct IVigilo;
namespace analytics {
struct Event;
}

class ClientErrorForwarder {
public:
    ClientErrorForwarder(IVigilo& vigilo, IAnalytics& analytics);

private:
    void OnAnalyticsEvent(const analytics::Event& event);

    IVigilo& vigilo_;
    Connection eventLogged_;
};
