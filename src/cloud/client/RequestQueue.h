// Decides which request is sent next. For each priority, one request is sent at a time, in order of
// arrival. No request is started while there are others with a higher priority.
#pragma once
#include "cloud/requests/Endpoint.h"

#include <map>
#include <vector>

class RequestQueue {
public:
    using Place = std::pair<RequestPriority, int>;

    Place Enter(RequestPriority priority);
    bool IsNext(const Place& place) const;
    void Leave(const Place& place);

private:
    std::map<RequestPriority, std::vector<int>, std::greater<>> waiting_;  // or being sent
    int lastNumber_ = 0;
};
