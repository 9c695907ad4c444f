// Parameter values in the format of records and preferences.
#pragma once
#include "ParameterValue.h"
#include "foundation/records/json.h"

Json ToJson(const ParameterValue& value);  // null if unset; dates are seconds since 1970
ParameterValue DefaultOf(ParameterType type);
