// Messages from the device to the running game. Native code sends them by name; listeners get
// events.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <string_view>

class ActivityManager {
public:
    static inline Event<> onResumeEvent;  // the player is back, but not from something that the
                                          // game itself has opened
    static inline Event<std::string_view> onOpenUrlEvent;
    static inline Event<> onResumeNeverIgnoredEvent;
    static inline Event<> onNewIntentEvent;
    static inline Event<bool> onWindowFocusChangedEvent;
    static inline Event<bool> onRequestPermissionsResultEvent;
    static inline Event<int> onTrimMemoryEvent;

    // Sends a message such as "onResume". Returns false and logs an error if there is no such
    // message or its text can't be read.
    static bool Message(std::string_view name, std::string_view text = {});

    // For windows that the game itself opens, such as a purchase or a sign-in. Push before opening
    // one, and pop when it's done. The next resume resets the count.
    static void PushIgnoreNextOnResumeEventIfNoNewIntent() { ++resumesToIgnore; }
    static void PopIgnoreNextOnResumeEventIfNoNewIntent();
    static bool IgnoreNextOnResumeEventIfNoNewIntent() { return resumesToIgnore > 0; }

private:
    static void Resume();
    static Routine DecrementInNextFrame();
    static inline int resumesToIgnore = 0;
};
