// What the game has for an outside world: a service of its own beside the frames, one that runs
// elsewhere on this machine, or none. Nobody waits for it.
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

class OutsideWorld {
public:
    // The secret is that of all programs of this user.
    OutsideWorld(Host& host, std::string secret);
    ~OutsideWorld();

    // What the game does once the service has done an action, before the command ends.
    using FollowUp = std::function<Routine(const std::string& action, std::string_view words)>;

    // "Service.…", one for each of its actions, and "Web.Get". What the service has been told is
    // printed when the game has told it all.
    void AddCommands(IKorvaneRequest& requests, std::function<bool()> isGameTelling,
                     FollowUp followUp);

private:
    void StartOwn();
    void Join();
    void OnFrameEnd();
    void LookForIt();
    void TellClock();
    Routine Send(std::string action, std::string words);

    Host& host_;
    // Where another one plays its part, this one only tells what there is to do.
    const std::unique_ptr<Service> service_;
    bool isOwn_ = false;
    const std::string secret_;
    std::function<bool()> isGameTelling_;
    FollowUp followUp_;
    std::unique_ptr<WebRequest> look_, clock_;
    double nextLook_ = 0;  // by WebTime
    std::optional<TimeSpan> toldAhead_;
    Connection frameEnded_;
};
