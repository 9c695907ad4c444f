// Does what every program needs before its own boot begins.
#pragma once
#include "foundation/fibers/routine.h"

class Host;

class BootBaseBasic {
public:
    explicit BootBaseBasic(Host& host) : host_(host) {}
    virtual ~BootBaseBasic() = default;

    // The boot takes its first step in the next frame.
    void Start();

protected:
    virtual void InitializeCrashReporter() = 0;
    virtual void SetApplicationProperties();
    virtual Routine Boot() = 0;
    virtual void BootCompleted() = 0;

    Host& host_;

private:
    Routine InternalBoot();
};
