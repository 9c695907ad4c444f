// Every call from the engine into game code goes through Guard. What is thrown there is reported
// with what was called and where; the caller goes on, so that the program can end in order.
#pragma once
#include <functional>
#include <string>
#include <string_view>

class Component;

// Told of each failure, in one line and in the middle of anything: it only takes note. The host
// sets it; until then failures go to the log.
using FailureHandler = std::function<void(const std::string& failure)>;
FailureHandler SetFailureHandler(FailureHandler handler);  // gives back the one before

// For inside of a catch block.
void ReportFailure(std::string_view what, std::string_view where);
void ReportFailure(std::string_view what, Component& where);  // it isn't stepped any more

// Where is a text or a component. False when the call has failed.
template <class Where, class Call> bool Guard(std::string_view what, Where&& where, Call&& call) {
    try {
        call();
        return true;
    } catch (...) {
        ReportFailure(what, where);
        return false;
    }
}
