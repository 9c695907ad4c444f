// Which of several collectors is asked: each device begins with its own one, and goes on to the
// next when that one fails.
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
