// Where the browser comes back to: a port of this machine. Each question of the game takes one
// answer; who comes with another one, or too late, gets a page that says so, and who loads such a
// page anew gets the same.
#pragma once
#include "service/WebServer.h"

#include <map>
#include <mutex>
#include <optional>
#include <set>

class RedirectListener {
public:
    struct Answer {
        std::string code, error;  // one of them is empty
        bool operator==(const Answer&) const = default;
    };

    explicit RedirectListener(std::string path);

    // Empty where no port is free.
    const std::string& Address() const { return address_; }
    // Only whoever knows the state was sent by this game. An empty one: nobody waits any more.
    void Expect(std::string state);
    std::optional<Answer> Heard() const;
    bool HasPage() const;  // open in the browser, on which the player can answer

private:
    ServiceAnswer Take(const ServiceRequest& request);
    const char* Hear(const std::string& state, const Answer& answer);
    void NotePage(const ServiceRequest& request);

    const std::string path_, pages_;
    mutable std::mutex mutex_;                   // for the next four
    std::map<std::string, std::string> saying_;  // pages, by what they say
    std::string state_;
    std::map<std::string, std::optional<Answer>> asked_;  // by their state
    std::set<std::string> openPages_;
    WebServer server_;  // its threads end before what they use
    std::string address_;
};
