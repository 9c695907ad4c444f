// Decides whether a tutorial on a view may start. The tutorial refers to it by its id.
#pragma once
#include <string_view>

struct ITutorialCondition {
    virtual ~ITutorialCondition() = default;
    virtual std::string_view Id() const = 0;
    virtual bool CanRun() = 0;
};
