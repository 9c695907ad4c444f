// Values of parameters as records and preferences hold them.
#pragma once
#include "ParameterValue.h"
#include "foundation/records/json.h"

Json ToJson(const ParameterValue& value);  // null when unset; dates are seconds since 1970
ParameterValue DefaultOf(ParameterType type);
