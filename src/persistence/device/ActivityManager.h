// What the machine tells the game while it runs. Native code sends messages by name; listeners get
// events.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <string_view>

class ActivityManager {
public:
    static inline Event<> onResumeEvent;  // the player is back, and not from something that the
                                          // game has opened itself
    static inline Event<std::string_view> onOpenUrlEvent;
    static inline Event<> onResumeNeverIgnoredEvent;
    static inline Event<> onNewIntentEvent;
    static inline Event<bool> onWindowFocusChangedEvent;
    static inline Event<bool> onRequestPermissionsResultEvent;
    static inline Event<int> onTrimMemoryEvent;

    // "onResume" and so on. False, and a line in the log, if there is no such message or its text
    // has no meaning.
    static bool Message(std::string_view name, std::string_view text = {});

    // While the game itself has opened something in front: a purchase, a sign-in. Whoever pushes
    // pops as well; one resume clears them all.
    static void PushIgnoreNextOnResumeEventIfNoNewIntent() { ++ignoreNextResume; }
    static void PopIgnoreNextOnResumeEventIfNoNewIntent();
    static bool IgnoreNextOnResumeEventIfNoNewIntent() { return ignoreNextResume > 0; }

private:
    static void Resume();
    static Routine PopInNextFrame();
    static inline int ignoreNextResume = 0;
};
