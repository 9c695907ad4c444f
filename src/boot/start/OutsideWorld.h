// What the game has for an outside world: a service of its own beside the frames, one that runs
// elsewhere on this machine, or none. Nobody waits for it.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"
#include "service/Service.h"

class Host;
class WebRequest;

class OutsideWorld {
public:
    explicit OutsideWorld(Host& host);
    ~OutsideWorld();

    // "Service.…", one for each of its actions.
    void AddCommands();

private:
    void StartOwn();
    void Join(const std::string& address);
    void OnFrameEnd();
    void LookForIt();
    void TellClock();
    Routine Send(std::string action, std::string words);

    Host& host_;
    Service service_;  // only tells what there is to do, where another one plays its part
    bool isOwn_ = false;
    std::string token_;
    std::unique_ptr<WebRequest> look_, clock_;
    double nextLook_ = 0;  // by WebTime
    std::optional<TimeSpan> toldAhead_;
    Connection frameEnded_;
};
