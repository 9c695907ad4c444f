// Records what game code has thrown, in place of the host.
#pragma once
#include "engine/node/guard.h"

#include <utility>
#include <vector>

struct RecordedFailures {
    RecordedFailures()
        : before(SetFailureHandler([this](const std::string& one) { all.push_back(one); })) {}
    ~RecordedFailures() { SetFailureHandler(std::move(before)); }
    RecordedFailures(const RecordedFailures&) = delete;

    std::vector<std::string> all;
    FailureHandler before;
};
