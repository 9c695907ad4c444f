// Measures one thing and logs how long it took.
#pragma once
#include <string>

class KorvaneStopWatch {
public:
    static KorvaneStopWatch StartNew(const std::string& name);
    void End();  // logs the time since the start, each time

private:
    std::string name_;
    double start_ = 0;
};
