// Remembers what was done last on screens of the toolkit, and over which views, for those who look
// into a crash. It's switched off until somebody calls Init.
#pragma once
#include "foundation/records/json.h"

#include <deque>
#include <optional>

class ZenthraUIDebugData {
public:
    static void Init(int queueSize);
    static void LogAction(std::string_view actionName);

    static inline std::optional<Json> DebugData;  // "actions", the oldest first

private:
    struct Action {
        std::string action;
        std::vector<std::string> viewStack;
        std::int64_t frame;
    };
    static inline std::deque<Action> actionQueue_;
    static inline int maxQueueSize_ = 0;
};
