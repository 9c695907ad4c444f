#include "RequestQueue.h"

RequestQueue::Place RequestQueue::Enter(RequestPriority priority) {
    waiting_[priority].push_back(++lastNumber_);
    return {priority, lastNumber_};
}

bool RequestQueue::IsNext(const Place& place) const {
    for (const auto& [priority, requests] : waiting_)
        if (!requests.empty()) return requests.front() == place.second;
    return false;
}

void RequestQueue::Leave(const Place& place) { std::erase(waiting_[place.first], place.second); }
