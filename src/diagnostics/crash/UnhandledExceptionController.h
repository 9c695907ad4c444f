// Handles the first error of the game that wasn't caught: saves and reports it, tells the player,
// and quits.
#pragma once
#include "PlatformAlertViewText.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

class CrashAttachmentsService;
class CrashRepository;
class Host;
struct IVigilo;

class UnhandledExceptionController {
public:
    UnhandledExceptionController(Host& host, CrashRepository& repository,
                                 CrashAttachmentsService& attachments, IVigilo& vigilo,
                                 PlatformAlertViewText texts);
    ~UnhandledExceptionController();

    bool IsShuttingDown() const { return isShuttingDown_; }

private:
    void HandleScriptException(const std::string& failure);
    Routine NotifyUserAndQuit(std::string failure);

    Host& host_;
    CrashRepository& repository_;
    CrashAttachmentsService& attachments_;
    IVigilo& vigilo_;
    const PlatformAlertViewText texts_;
    bool isShuttingDown_ = false;
    Connection quitting_;
    Fiber quitFiber_;
};
