// Says whether what stands in one field will do.
#pragma once
#include <string>

struct IInputValidator {
    virtual ~IInputValidator() = default;
    virtual bool IsValid() const = 0;
    virtual std::string GetErrorMessage() const = 0;  // also while it is valid
};
