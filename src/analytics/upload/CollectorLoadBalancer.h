// Chooses one of several collectors. Each device starts with its own, and can move on to the next
// one after a failure. Not all uploads do that: records always move on, counts stay if the request
// itself has failed, and events for unregistered devices always stay.
#pragma once
#include "ApplicationData.h"

#include <vector>

class CollectorLoadBalancer {
public:
    CollectorLoadBalancer(const ApplicationData& data, std::vector<std::string> collectUrls)
        : collectUrls_(std::move(collectUrls)),
          first_(data.UserIdHashCode() % collectUrls_.size()) {}

    const std::string& ActiveCollector() const { return collectUrls_[active_]; }
    void FailoverToNextCollector() { active_ = (active_ + 1) % collectUrls_.size(); }
    void ResetActiveCollector() { active_ = first_; }

private:
    std::vector<std::string> collectUrls_;
    std::size_t first_, active_ = first_;
};
