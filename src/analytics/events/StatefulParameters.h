// The parameters of the program's global state that are registered now.
#pragma once
#include "IAnalytics.h"
#include "ParameterValue.h"

#include <vector>

class StatefulParameters {
public:
    // Refuses a name that is there already. It counts as long as the connection is kept.
    Connection Register(const IStatefulParameter& parameter);
    std::vector<const IStatefulParameter*> All() const;  // in the order of their registration

private:
    Event<std::vector<const IStatefulParameter*>&> collect_;  // each one puts itself in
};
