// Whose turn it is. Of each priority one request goes at a time, in the order in which they came;
// the lower one begins nothing while the higher one has any.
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
    std::map<RequestPriority, std::vector<int>, std::greater<>> waiting_;  // and who is sent
    int last_ = 0;
};
