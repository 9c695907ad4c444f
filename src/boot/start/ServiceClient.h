// Connects the game with a service: one of its own on other threads, one that already runs on this
// machine, or none. Frames never wait for it.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "foundation/time/date.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

class Host;
class Service;
class WebRequest;
struct IKorvaneRequest;

class ServiceClient {
public:
    // All programs of this user share the secret.
    ServiceClient(Host& host, std::string secret);
    ~ServiceClient();

    // Call this after RegisterRooms, because the service's threads read what rooms register.
    void Start();

    // What the game does after the service has carried out an action, before the command ends.
    using FollowUp = std::function<Routine(const std::string& action, std::string_view words)>;

    // Adds "Web.Get", and a command "Service.…" for each action of the service. "Service.Print"
    // first waits until the game has sent its analytics events, but no longer than 10 seconds.
    void AddCommands(IKorvaneRequest& requests, std::function<bool()> isGameTelling,
                     FollowUp followUp);

private:
    void StartOwnService();
    void ConnectToService();
    void OnFrameEnd();
    void FindService();
    void UpdateServiceClock();
    Routine Send(std::string action, std::string words);

    Host& host_;
    // If the game has joined another service or runs without one, this one only lists the actions.
    const std::unique_ptr<Service> service_;
    bool runsOwnService_ = false;
    const std::string secret_;
    std::function<bool()> isSendingAnalytics_;
    FollowUp followUp_;
    std::unique_ptr<WebRequest> serviceCheck_, clock_;
    double nextCheckAt_ = 0;  // when to look for the service again, in WebTime
    std::optional<TimeSpan> sentClockOffset_;
    Connection frameEnded_;
};
