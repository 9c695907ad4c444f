/*
 * Keeps a bounded queue of recent actions and copies it into a JSON table after each new one, so
 * the table is current at any moment.
 */
#include "ZenthraUIDebugData.h"

#include "IToolkitViews.h"
#include "foundation/time/clock.h"

void ZenthraUIDebugData::Init(int queueSize) {
    DebugData = Json::Table({});
    maxQueueSize_ = queueSize;
    actionQueue_.clear();
}

void ZenthraUIDebugData::LogAction(std::string_view actionName) {
    if (!DebugData) return;
    const IToolkitViews* const views = IToolkitViews::Current;
    actionQueue_.push_back({std::string(actionName),
                            views ? views->GetViewNameStack() : std::vector<std::string>(),
                            frameClock.frame});
    while (std::ssize(actionQueue_) > maxQueueSize_) actionQueue_.pop_front();
    // Builds the list anew from the queue, so actions dropped above also vanish from DebugData;
    // the cost of each call grows with the queue size.
    std::vector<Json> actions;
    for (const Action& one : actionQueue_)
        actions.push_back(Json::Table(
            {{"action", one.action},
             {"frame", one.frame},
             {"stack",
              Json::List(std::vector<Json>(one.viewStack.begin(), one.viewStack.end()))}}));
    DebugData->Set("actions", Json::List(std::move(actions)));
}
