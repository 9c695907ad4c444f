// Opens a port on the player's machine, to which the browser returns after a sign-in. Each sign-in
// accepts one answer. If a different or a late answer arrives, the player gets a page that says so.
// Loading a page again shows the same text.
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

    // Empty if no port is free.
    const std::string& Address() const { return address_; }
    // Only accepts answers with this state, because the game hasn't requested any others. Pass an
    // empty string to stop waiting.
    void Expect(std::string state);
    std::optional<Answer> GetAnswer() const;
    bool HasOpenPage() const;  // a page where the player can answer is open in the browser

private:
    ServiceAnswer HandleRequest(const ServiceRequest& request);
    const char* AcceptAnswer(const std::string& state, const Answer& answer);
    void TrackPage(const ServiceRequest& request);

    const std::string path_, pagesFolder_;
    mutable std::mutex mutex_;                        // for the next four members
    std::map<std::string, std::string> answerPages_;  // pages, by the key of their text
    std::string state_;
    std::map<std::string, std::optional<Answer>> answersByState_;
    std::set<std::string> openPages_;
    WebServer server_;  // its threads end before the members above are destroyed
    std::string address_;
};
