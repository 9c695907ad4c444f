#include "ActivityManager.h"

#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/log/log.h"
#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <optional>

namespace {
constexpr LogCategory activity{"Activity"};

std::optional<bool> ReadBool(std::string_view text) {
    const std::string word = ToLower(Trim(text));
    if (word == "true" || word == "false") return word == "true";
    return {};
}

// Returns false if there is no value.
template <class T> bool RaiseIfSet(Event<T>& event, const std::optional<T>& value) {
    if (value) event.Raise(*value);
    return value.has_value();
}
}  // namespace

bool ActivityManager::Message(std::string_view name, std::string_view text) {
    bool understood = true;
    if (name == "onResume")
        Resume();
    else if (name == "onOpenUrl")
        onOpenUrlEvent.Raise(text);
    else if (name == "onNewIntent") {
        onNewIntentEvent.Raise();
        resumesToIgnore = 0;
    } else if (name == "onWindowFocusChanged")
        onWindowFocusChangedEvent.Raise(text == "1");
    else if (name == "onRequestPermissionsResult")
        understood = RaiseIfSet(onRequestPermissionsResultEvent, ReadBool(text));
    else if (name == "onTrimMemory")
        understood = RaiseIfSet(onTrimMemoryEvent, ReadNumber<int>(text));
    else
        understood = false;
    if (!understood)
        Log::Error(activity, "The game doesn't understand the message {0} with the text \"{1}\"",
                   name, text);
    return understood;
}

void ActivityManager::Resume() {
    const bool ignored = IgnoreNextOnResumeEventIfNoNewIntent();
    if (!ignored) onResumeEvent.Raise();
    onResumeNeverIgnoredEvent.Raise();
    resumesToIgnore = 0;
}

// Waits for a frame, because the last "onResume" may still be on its way.
void ActivityManager::PopIgnoreNextOnResumeEventIfNoNewIntent() {
    FiberCtrl::Pool().Run(DecrementInNextFrame());
}

Routine ActivityManager::DecrementInNextFrame() {
    co_yield NextStep;
    resumesToIgnore = std::max(resumesToIgnore - 1, 0);
}
