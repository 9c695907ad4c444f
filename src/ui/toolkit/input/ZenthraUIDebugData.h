// Remembers the last actions on toolkit screens, with the views that were open, to investigate
// crashes. Records nothing until Init is called.
#pragma once
#include "foundation/records/json.h"

#include <deque>
#include <optional>

class ZenthraUIDebugData {
public:
    static void Init(int queueSize);
    static void LogAction(std::string_view actionName);

    static inline std::optional<Json> DebugData;  // with "actions", oldest first

private:
    struct Action {
        std::string action;
        std::vector<std::string> viewStack;
        std::int64_t frame;
    };
    static inline std::deque<Action> actionQueue_;
    static inline int maxQueueSize_ = 0;
};
