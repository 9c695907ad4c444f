// Names the slots in which parameters are sent: "i_param1", "i_param2", "s_param1" …
#pragma once
#include "ParameterValue.h"

class EventParamNameGenerator {
public:
    std::string GetParamName(ParameterType valueType);
    void Reset() { *this = {}; }

private:
    int counts_[5] = {};
};
