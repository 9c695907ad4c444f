// Without such services there is nobody to tell.
#pragma once
#include "IExternalAnalytics.h"

struct NoExternalAnalytics : IExternalAnalytics {
    void Track(std::string_view, const ParameterValue&) override {}
};
