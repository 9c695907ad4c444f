// The engine calls game code through Guard. It reports exceptions with what was called and where,
// and the caller continues, so that the program can shut down properly.
#pragma once
#include <functional>
#include <string>
#include <string_view>

class Component;

// Called with a description of each failure. It may be called in the middle of anything, so it
// should only take note. The host sets it; until then failures are logged.
using FailureHandler = std::function<void(const std::string& failure)>;
FailureHandler SetFailureHandler(FailureHandler handler);  // returns the previous one

// Only call these inside a catch block.
void ReportFailure(std::string_view what, std::string_view where);
void ReportFailure(std::string_view what, Component& where);  // also stops stepping the component

// "where" is a text or a component. Returns false if the call has failed.
template <class Where, class Call> bool Guard(std::string_view what, Where&& where, Call&& call) {
    try {
        call();
        return true;
    } catch (...) {
        ReportFailure(what, where);
        return false;
    }
}
