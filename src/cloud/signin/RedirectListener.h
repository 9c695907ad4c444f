// Where the browser comes back to: a free port of this machine, which takes one answer. Others get
// a page that says so.
#pragma once
#include "service/WebServer.h"

#include <mutex>
#include <optional>

class RedirectListener {
public:
    struct Answer {
        std::string code, error;  // one of them is empty
    };

    explicit RedirectListener(std::string path);

    // Empty where no port is free.
    const std::string& Address() const { return address_; }
    // Only whoever knows the state was sent by this game's latest request.
    void Expect(std::string state);
    std::optional<Answer> Heard() const;

private:
    ServiceAnswer Take(const ServiceRequest& request);
    bool Hear(const ServiceRequest& request);

    const std::string path_, pages_, heardPage_, notHeardPage_;
    mutable std::mutex mutex_;  // for the next two
    std::string state_;
    std::optional<Answer> heard_;
    WebServer server_;  // its threads end before what they use
    std::string address_;
};
